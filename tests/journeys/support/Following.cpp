#include "journeys/support/Following.h"

#include <regex>

#include "journeys/support/Player.h"

namespace Orvanta {
namespace {

bool isClock(const std::string& text) {
    static const std::regex kTime("\\d:\\d\\d|\\d+[hms]\\b");
    return std::regex_search(text, kTime);
}

std::string tellMissing(const char* sign, const ScreenTexts& texts, const ScreenTexts& others) {
    std::vector<std::string> missing;
    std::ranges::set_difference(texts, others, std::back_inserter(missing));
    std::string lines;
    for (const std::string& text : missing) lines += '\n' + (sign + text);
    return lines;
}

}  // namespace

ScreenTexts readScreen() {
    ScreenTexts texts;
    const auto isText = [](Node& node) { return !Screen::ownText(node).empty(); };
    const Target target("texts", isText, Place::current());
    ModuleUI* window = topWindow();
    for (Node* node : window ? Screen::findIn(*window, target) : Screen::findAll(target)) {
        const std::string text = Screen::ownText(*node);
        if (!isClock(text)) texts.insert(Screen::describe(*node) + " \"" + text + '"');
    }
    return texts;
}

std::string tellDifference(const ScreenTexts& followed, const ScreenTexts& anew) {
    return tellMissing("- ", followed, anew) + tellMissing("+ ", anew, followed);
}

}  // namespace Orvanta
