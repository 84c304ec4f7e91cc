#include "core/text/KeywordStringVerifier.h"

#include <sstream>

#include "engine/io/FileUtils.h"

namespace Orvanta {

void KeywordStringVerifier::init() {
    std::istringstream lines(FileUtils::instance().readFile("sv.key"));
    for (std::string line; std::getline(lines, line);) {
        if (line.ends_with('\r')) line.pop_back();
        if (!line.empty() && line != " ") m_keywords.insert(line);
    }
    rebuildIndex();
}

void KeywordStringVerifier::resetKeywords(const std::vector<std::string>& words) {
    std::set<std::string> keywords(words.begin(), words.end());
    keywords.erase("");  // it would refuse every text
    if (keywords.empty()) return;
    m_keywords = std::move(keywords);
    rebuildIndex();
}

void KeywordStringVerifier::rebuildIndex() {
    m_shortest.clear();
    m_firstBytes.reset();
    for (const std::string& word : m_keywords) {
        if (!m_shortest.empty() && word.starts_with(m_shortest.back())) continue;
        m_shortest.push_back(word);
        m_firstBytes.set(static_cast<unsigned char>(word.front()));
    }
}

bool KeywordStringVerifier::isStringOk(const std::string& text) const {
    for (std::string_view rest = text; !rest.empty(); rest.remove_prefix(1)) {
        if (!m_firstBytes[static_cast<unsigned char>(rest.front())]) continue;
        const auto next = std::upper_bound(m_shortest.begin(), m_shortest.end(), rest);
        if (next != m_shortest.begin() && rest.starts_with(*std::prev(next))) return false;
    }
    return true;
}

bool KeywordStringVerifier::replace(std::string& text, char mask) const {
    if (isStringOk(text)) return true;
    bool isClean = true;
    for (const std::string& word : m_keywords) {
        if (word.find_first_not_of(mask) == std::string::npos) continue;
        // The search goes on inside the masked run: a word may begin with the mask.
        for (std::size_t at = 0; (at = text.find(word, at)) != std::string::npos;) {
            text.replace(at, word.size(), word.size(), mask);
            isClean = false;
        }
    }
    return isClean;
}

}  // namespace Orvanta
