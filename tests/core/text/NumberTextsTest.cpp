#include "core/text/NumberTexts.h"

using namespace Orvanta;

// The words stay for the process, so these are the keys that show without a table.
TEST(NumberTexts, TheLastTwoDigitsAsWords) {
    for (const auto& [number, words] : std::vector<std::pair<int, const char*>>{{0, "LC_0"},
                                                                                {7, "LC_7"},
                                                                                {10, "LC_10"},
                                                                                {11, "LC_10LC_1"},
                                                                                {20, "LC_2LC_10"},
                                                                                {99, "LC_9LC_10LC_9"},
                                                                                {110, "LC_10"},
                                                                                {105, "LC_5"},
                                                                                {-21, "LC_2LC_10LC_1"}}) {
        EXPECT_EQ(getHanNum2BitStr(number), words) << number;
    }
}

TEST(NumberTexts, LargeAmountsAreShort) {
    EXPECT_EQ(writeOut(150.5f) + " " + writeOut(30.1f) + " " + writeOut(1e8f), "150.5 30.1 100000000");
    EXPECT_EQ(createCoinString(99999), "99999");
    EXPECT_EQ(createCoinString(100000), "10id_coin_wan");
    EXPECT_EQ(createCoinString(123456), "12id_coin_wan");
}
