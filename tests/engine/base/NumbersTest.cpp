/*
 * Checks that numbers are read with a decimal point even when the process is set to a decimal
 * comma, and where reading stops.
 */
#include "engine/base/Numbers.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "support/writeComma.h"

using namespace engine;

TEST(Numbers, HaveAPointWhateverTheProcessWrites) {
    writeComma();
    // Makes sure the comma is really in force; otherwise the cases below would prove nothing.
    ASSERT_EQ(std::strtod("0,5", nullptr), 0.5);

    // The third entry is the text left unread. Where no number is found, the end stays at the
    // start of the text.
    for (const auto& [text, number, rest] :
         std::vector<std::tuple<const char*, double, const char*>>{{"0.5", 0.5, ""},
                                                                   {" +1.25e1x", 12.5, "x"},
                                                                   {"-0,5", 0, ",5"},
                                                                   {"", 0, ""},
                                                                   {"none", 0, "none"}}) {
        const char* end = nullptr;
        EXPECT_EQ(readNumber(text, &end), number) << text;
        EXPECT_STREQ(end, rest);
    }
    // While this object lives, the standard functions read a point as well.
    const PlainNumbers plain;
    EXPECT_EQ(std::strtod("0.5", nullptr), 0.5);
}

TEST(Numbers, AListEndsAtWhatIsNoNumber) {
    // A comma is used up only if a number follows it, so "1.5,,3" leaves both. Reading also stops
    // when all three targets are filled.
    for (const auto& [text, numbers, rest] :
         std::vector<std::tuple<const char*, std::vector<float>, const char*>>{
             {"1.5, 2,3", {1.5f, 2, 3}, ""},
             {"1.5,,3", {1.5f}, ",,3"},
             {"x", {}, "x"},
             {"1,2,3,4", {1, 2, 3}, ",4"}}) {
        std::vector<float> read(3);
        const char* end = nullptr;
        read.resize(readNumbers(text, {&read[0], &read[1], &read[2]}, &end));
        EXPECT_EQ(read, numbers) << text;
        EXPECT_STREQ(end, rest);
    }
}
