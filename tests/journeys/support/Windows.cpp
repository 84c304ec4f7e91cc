#include "journeys/support/Windows.h"

#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

bool shows(Node& button, const char* sign) {
    const Node* child = button.getChildByName(sign);
    return child && child->isVisible();
}

bool saysSo(const ButtonWithLabel& button) {
    constexpr std::array kWords{"Take", "Claim", "Collect all", "Give all", "Activate", "Eat", "Free"};
    if (!button.getLabel() || !button.getButton()->isTouchEnabled()) return false;
    return std::ranges::any_of(Screen::readingsOf(*button.getLabel()),
                               [&](const std::string& text) { return std::ranges::count(kWords, text) > 0; });
}

// By its words, by a sign on it or beside it, or because it is a chest that shines.
bool isGift(Node& node) {
    if (const auto* button = dynamic_cast<ButtonWithLabel*>(&node)) return saysSo(*button);
    if (node.getName() == "getBtn" &&
        (shows(*node.getParent(), "get-arm") || shows(*node.getParent(), "readyPlate")))
        return true;
    if (node.getName().starts_with("rwBtn"))
        return shows(*node.getParent(), ("boxArm" + node.getName().substr(5)).c_str());
    return shows(node, "get") || shows(node, "armGet") || (shows(node, "bg") && shows(node, "arm"));
}

void leaveTopWindow() {
    if (!tapOneOf({"closeBtn", "close-btn", "closeButton", "btnClose", "close-bwl", "Button_1", "ReturnBtn",
                   "returnBtn", "Cancel", "OK", "Confirm"}))
        journey().tapAt({20, 320});
}

}  // namespace

bool isWaiting() {
    return WebServerWaitUI::getUI()->getRequestCount() > 0;
}

bool tapOneOf(std::initializer_list<const char*> names) {
    for (const char* name : names) {
        Node* node = Screen::find(name);
        if (!node || !Screen::isInSight(*node) || (topWindow() && !Screen::liesIn(node, topWindow())))
            continue;
        journey().tapAt(Screen::middleOf(*node));
        return true;
    }
    return false;
}

void closeAll() {
    leaveWindowsAbove(0);
}

void leaveWindowsAbove(std::size_t depth) {
    constexpr int kMostTaps = 30;
    for (int taps = 0; ModuleUI::s_waitingStack.size() > depth; ++taps) {
        if (taps == kMostTaps) journey().giveUp("No way leads out", Place::current());
        leaveTopWindow();
    }
}

int takeGifts() {
    constexpr int kMostGifts = 40;
    constexpr float kLongestAnswer = 30;
    const Target gift("a gift", isGift, Place::current());
    const RefPtr window(topWindow());
    const std::size_t depth = ModuleUI::s_waitingStack.size();
    for (int taken = 0; taken < kMostGifts; ++taken) {
        // The last one may close it, or a server that fails never open it.
        if (!window || topWindow() != window) return taken;
        const std::vector<Node*> waiting = Screen::findIn(*window, gift);
        if (waiting.empty()) return taken;
        Node* next = waiting.front();
        if (!Screen::isInSight(*next)) journey().scrollTo(next);
        journey().tap(next);
        // The answer may rearrange the list.
        journey().waitUntil([] { return !isWaiting(); }, kLongestAnswer);
        leaveWindowsAbove(depth);
    }
    journey().giveUp("There is no end of gifts", Place::current());
}

}  // namespace Orvanta
