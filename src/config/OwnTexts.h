#pragma once

#include <span>
#include <string_view>

namespace Orvanta {

// A text that only this game has. No package needs it; one that has the key brings its own words.
struct OwnText {
    const char* key;
    const char* english;
    const char* chinese;
};

std::span<const OwnText> getOwnTexts();
// Null for any other key.
const OwnText* findOwnText(std::string_view key);

}  // namespace Orvanta
