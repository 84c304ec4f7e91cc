#include "core/text/inTwoLines.h"

#include <gtest/gtest.h>

namespace Orvanta {
namespace {

TEST(InTwoLines, BreaksWhereTheHalvesAreMostAlike) {
    for (const auto& [text, lines] : std::vector<std::pair<const char*, const char*>>{
             {"", ""},
             {"Ironhammer", "Ironhammer"},
             {"123456789", "123456789"},
             {"The old smith of the river", "The old smith\nof the river"},
             {"江湖夜雨十年灯桃李春风一杯酒", "江湖夜雨十年灯\n桃李春风一杯酒"},
             {"剑A", "剑A"},
             {"[fontColor=1#2#3]two words", "[fontColor=1#2#3]two words"},
             {"has\ntwo lines", "has\ntwo lines"}})
        EXPECT_EQ(inTwoLines(text), lines);
}

}  // namespace
}  // namespace Orvanta
