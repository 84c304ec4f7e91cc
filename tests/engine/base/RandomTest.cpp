/*
 * Checks that the random numbers repeat for a seed and that ranges include both ends.
 */
#include "engine/base/Random.h"

#include <gtest/gtest.h>

#include <climits>

using namespace engine;

TEST(Random, TheSameSeedGivesTheSameNumbersOneDrawEach) {
    Random::seed(5489);
    EXPECT_EQ(Random::draw(), 3499211612u);  // the twister's published first number
    const std::uint32_t second = Random::draw();
    Random::seed(5489);
    // A range of one value still uses up a draw, so the next is the second number.
    Random::between(3, 3);
    EXPECT_EQ(Random::draw(), second);
}

TEST(Random, RangesAreClosedAndUnitStaysBelowOne) {
    bool low = false, high = false;
    // With six values, a thousand draws practically can't miss an end.
    for (int i = 0; i < 1000; ++i) {
        const int dice = Random::between(-1, 4);
        ASSERT_TRUE(dice >= -1 && dice <= 4);
        low |= dice == -1;
        high |= dice == 4;
        ASSERT_LT(Random::unit(), 1.0);
        ASSERT_GE(Random::between(0, INT_MAX), 0);
    }
    EXPECT_TRUE(low && high);
}
