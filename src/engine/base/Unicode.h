#pragma once

#include <string>
#include <string_view>

namespace engine {

// Both answer false on malformed input and then leave `result` empty.
bool utf8ToUtf32(std::string_view text, std::u32string& result);
bool utf32ToUtf8(std::u32string_view text, std::string& result);

// Ideographs, kana, hangul and full-width forms: as wide as high, and a line may break beside them.
bool isWide(char32_t letter);
// Full stops, commas and closing brackets of Chinese: no line begins with one.
bool isClosingMark(char32_t letter);

}  // namespace engine
