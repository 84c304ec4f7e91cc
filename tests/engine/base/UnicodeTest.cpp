/*
 * Checks the conversion between UTF-8 and UTF-32 both ways, with malformed input refused.
 */
#include "engine/base/Unicode.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Unicode, RoundTripsAndRefusesMalformedText) {
    // One character each of one, two, three and four bytes.
    const std::string text = "a\u00e9\u6b66\U0001F600";
    std::u32string characters;
    std::string back;
    ASSERT_TRUE(utf8ToUtf32(text, characters));
    EXPECT_EQ(characters, U"a\u00e9\u6b66\U0001F600");
    ASSERT_TRUE(utf32ToUtf8(characters, back));
    EXPECT_EQ(back, text);

    // A stray continuation byte, an overlong zero, a cut character, a surrogate, and a value above
    // U+10FFFF.
    for (const char* bad : {"\x80", "\xC0\x80", "\xE6\xAD", "\xED\xA0\x80", "\xF5\x80\x80\x80"})
        EXPECT_FALSE(utf8ToUtf32(bad, characters)) << bad;
    EXPECT_FALSE(utf32ToUtf8(std::u32string(1, char32_t(0xD800)), back));
}
