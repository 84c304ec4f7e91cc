#include "journeys/support/InEnglish.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <numeric>
#include <optional>
#include <unordered_map>

#include "config/LocaleManager.h"
#include "config/OwnTexts.h"
#include "core/labels/RichTextMarkup.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

using Texts = std::vector<std::string>;

struct Phrase {
    Texts chinese, english;  // the pieces between the values

    std::size_t countLetters() const {
        return std::accumulate(chinese.begin(), chinese.end(), std::size_t(0),
                               [](std::size_t sum, const std::string& piece) { return sum + piece.size(); });
    }
};

bool isChinese(const std::string& text) {
    return std::ranges::any_of(text, [](char letter) { return letter < 0; });
}

std::string lettersOf(std::string text) {
    LocaleManager::processLineBreakChar(text);
    const std::vector<RichTextSegment> segments = parseRichText(text);
    if (segments.empty()) return text;
    std::string letters;
    for (const RichTextSegment& segment : segments) letters += segment.text;
    return letters;
}

Texts splitAtValues(const std::string& text) {
    Texts pieces(1);
    for (std::size_t at = 0; at < text.size(); ++at) {
        if (text.compare(at, 3, "{r}") == 0) {
            pieces.emplace_back();
            at += 2;
        } else if (text[at] != '%') {
            pieces.back() += text[at];
        } else if (text.compare(at, 2, "%%") == 0) {
            pieces.back() += '%';
            ++at;
        } else {
            at = text.find_first_of("dsfgiu", at);
            if (at == std::string::npos) break;
            pieces.emplace_back();
        }
    }
    return pieces;
}

void addHelpPages(std::vector<Phrase>& phrases) {
    const FileUtils& files = FileUtils::instance();
    const std::filesystem::path table = files.fullPath("stand-in/chinese.json");
    const std::filesystem::path package = table.parent_path().parent_path();
    const std::filesystem::path pages = package / "localeRes/cn/data";
    for (const auto& page : std::filesystem::recursive_directory_iterator(pages)) {
        if (page.path().extension() != ".txt") continue;
        const std::filesystem::path english = package / "data" / page.path().lexically_relative(pages);
        phrases.push_back({{lettersOf(files.readFile(page.path()))}, {lettersOf(files.readFile(english))}});
    }
}

const std::vector<Phrase>& getPhrases() {
    static const std::vector<Phrase> s_phrases = [] {
        std::vector<Phrase> phrases;
        rapidjson::Document table;
        table.Parse(FileUtils::instance().readFile("data/LocalTextInfo/LocalTextInfo.json"));
        for (const auto& entry : table.GetArray()) {
            const std::string chinese = lettersOf(entry["ch"].GetString());
            if (isChinese(chinese))
                phrases.push_back(
                    {splitAtValues(chinese), splitAtValues(lettersOf(entry["en"].GetString()))});
        }
        for (const OwnText& own : getOwnTexts())
            if (isChinese(own.chinese))
                phrases.push_back({splitAtValues(own.chinese), splitAtValues(own.english)});
        table.Parse(FileUtils::instance().readFile("stand-in/chinese.json"));
        for (const auto& [english, chinese] : table.GetObject())
            phrases.push_back({splitAtValues(chinese.GetString()), splitAtValues(english.GetString())});
        addHelpPages(phrases);
        std::ranges::stable_sort(phrases, std::greater(), &Phrase::countLetters);
        return phrases;
    }();
    return s_phrases;
}

std::string translateParts(std::string text);

// What stands between the pieces; none when the text isn't made of them.
std::optional<Texts> findValues(const std::string& text, const Texts& pieces) {
    if (pieces.size() == 1) return text == pieces.front() ? std::optional(Texts()) : std::nullopt;
    if (!text.starts_with(pieces.front()) || !text.ends_with(pieces.back())) return {};
    Texts values;
    std::size_t at = pieces.front().size();
    for (std::size_t i = 1; i < pieces.size(); ++i) {
        const bool isLast = i + 1 == pieces.size();
        const std::size_t next = isLast ? text.size() - pieces[i].size() : text.find(pieces[i], at);
        if (next == std::string::npos || next < at) return {};
        values.push_back(text.substr(at, next - at));
        at = next + pieces[i].size();
    }
    return values;
}

std::string fill(const Texts& pieces, const Texts& values) {
    std::string text = pieces.front();
    for (std::size_t i = 1; i < pieces.size(); ++i)
        text += (i <= values.size() ? inEnglish(values[i - 1]).front() : "") + pieces[i];
    return text;
}

std::string translateParts(std::string text) {
    for (const Phrase& phrase : getPhrases()) {
        if (phrase.chinese.size() > 1) continue;
        const std::string& words = phrase.chinese.front();
        for (std::size_t at = 0; (at = text.find(words, at)) != std::string::npos;)
            text.replace(at, words.size(), phrase.english.front());
    }
    return text;
}

Texts translate(const std::string& text) {
    Texts found;
    std::size_t letters = 0;
    // The longest first: "%s的%s" fits much.
    for (const Phrase& phrase : getPhrases()) {
        if (!found.empty() && phrase.countLetters() < letters) break;
        if (const std::optional<Texts> values = findValues(text, phrase.chinese)) {
            found.push_back(fill(phrase.english, *values));
            letters = phrase.countLetters();
        }
    }
    if (!found.empty()) return found;
    const std::size_t line = text.find('\n');
    if (line == std::string::npos) return {translateParts(text)};
    return {inEnglish(text.substr(0, line)).front() + '\n' + inEnglish(text.substr(line + 1)).front()};
}

}  // namespace

bool isPlayedInChinese() {
    static const char* const s_language = std::getenv("JOURNEY_LANGUAGE");
    return s_language && std::string(s_language) == "ch";
}

std::string withoutWordGaps(std::string text) {
    if (isPlayedInChinese()) std::erase(text, ' ');
    return text;
}

std::vector<std::string> inEnglish(const std::string& text) {
    if (!isPlayedInChinese() || !isChinese(text)) return {text};
    static std::unordered_map<std::string, Texts> s_known;
    if (const auto known = s_known.find(text); known != s_known.end()) return known->second;
    const Texts english = translate(text);
    return s_known[text] = english;
}

}  // namespace Orvanta
