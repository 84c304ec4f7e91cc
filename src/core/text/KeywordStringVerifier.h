#pragma once

#include <bitset>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/base/Singleton.h"

namespace Orvanta {

// The words that no player may write where others read it.
class KeywordStringVerifier : public Singleton<KeywordStringVerifier> {
public:
    // Adds the words of "sv.key".
    void init();
    // The server's list takes the place of the file's; an empty one changes nothing.
    void resetKeywords(const std::vector<std::string>& words);

    // True when the text holds none of the words.
    bool isStringOk(const std::string& text) const;
    // Masks each byte of every word found; true when there was none.
    bool replace(std::string& text, char mask) const;

private:
    void rebuildIndex();

    std::set<std::string> m_keywords;
    // The words that don't begin with another word, sorted: at most one of them can begin at a given place.
    std::vector<std::string_view> m_shortest;
    std::bitset<256> m_firstBytes;
};

}  // namespace Orvanta
