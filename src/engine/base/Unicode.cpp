#include "engine/base/Unicode.h"

#include <algorithm>
#include <cstdint>
#include <iterator>

namespace engine {
namespace {

bool isScalar(char32_t c) {
    return c < 0xD800 || (c > 0xDFFF && c <= 0x10FFFF);
}

// Reads one character and moves `at` behind it; false on an overlong, cut or stray sequence.
bool decode(std::string_view text, std::size_t& at, char32_t& result) {
    const auto first = static_cast<std::uint8_t>(text[at++]);
    if (first < 0x80) {
        result = first;
        return true;
    }
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    if (first < 0xC2 || first > 0xF4 || at + more > text.size()) return false;
    result = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        const auto next = static_cast<std::uint8_t>(text[at++]);
        if ((next & 0xC0) != 0x80) return false;
        result = result << 6 | (next & 0x3F);
    }
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    return result >= smallest[more] && isScalar(result);
}

}  // namespace

bool utf8ToUtf32(std::string_view text, std::u32string& result) {
    std::u32string characters;
    for (std::size_t at = 0; at < text.size();) {
        char32_t character;
        if (!decode(text, at, character)) {
            result.clear();
            return false;
        }
        characters += character;
    }
    result = std::move(characters);
    return true;
}

bool utf32ToUtf8(std::u32string_view text, std::string& result) {
    std::string bytes;
    for (const char32_t c : text) {
        if (!isScalar(c)) {
            result.clear();
            return false;
        }
        if (c < 0x80) {
            bytes += static_cast<char>(c);
            continue;
        }
        const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
        bytes += static_cast<char>((0xFF00 >> (more + 1) & 0xFF) | c >> (6 * more));
        for (int i = more - 1; i >= 0; --i) bytes += static_cast<char>(0x80 | (c >> (6 * i) & 0x3F));
    }
    result = std::move(bytes);
    return true;
}

bool isWide(char32_t letter) {
    struct Range {
        char32_t first, last;
    };
    static constexpr Range kWide[] = {{0x1100, 0x115F}, {0x2E80, 0xA4CF},  {0xAC00, 0xD7A3},
                                      {0xF900, 0xFAFF}, {0xFE30, 0xFE6F},  {0xFF00, 0xFF60},
                                      {0xFFE0, 0xFFE6}, {0x20000, 0x3FFFD}};
    return std::any_of(std::begin(kWide), std::end(kWide), [letter](const Range& range) {
        return letter >= range.first && letter <= range.last;
    });
}

bool isClosingMark(char32_t letter) {
    constexpr std::u32string_view kMarks = U"。，、！？：；）》」』";
    return kMarks.find(letter) != kMarks.npos;
}

}  // namespace engine
