/*
 * Tests the weighted draw, the search for the largest value, and the angle and range helpers. They
 * are free functions; the draw is seeded first, so its counts repeat.
 */
#include "core/Chances.h"

#include "core/GeometryHelpers.h"

namespace Orvanta {
namespace {

TEST(ChancesTest, AnIndexIsDrawnByItsWeight) {
    EXPECT_EQ(ChooseProbability({}), -1);
    EXPECT_EQ(ChooseProbability({0, 0}), -1);
    Random::seed(1);
    std::vector<int> counts(4);
    // The weights add up to 4, so index 3 is due 3/4 of 10000 draws, or 7500.
    for (int i = 0; i < 10000; ++i) ++counts[ChooseProbability({0, 1, 0, 3})];
    EXPECT_EQ(counts[0] + counts[2], 0);
    EXPECT_NEAR(counts[3], 7500, 200);
}

TEST(ChancesTest, TheFirstOfTheLargestIsChosen) {
    EXPECT_EQ(ChooseMaxInFloatArray({1, 3, 3}), 1);
    EXPECT_EQ(ChooseMaxInFloatArray({-1, -2}), 0);
    EXPECT_EQ(ChooseMaxInFloatArray({}), 0);
}

TEST(GeometryHelpersTest, AnglesAndRanges) {
    EXPECT_FLOAT_EQ(getAngleOfVec(1, 0), 180);
    EXPECT_FLOAT_EQ(getAngleOfVec(0, 1), 270);
    EXPECT_FLOAT_EQ(getAngleOfVec(-1, 0), 360);
    // Ranges that share just an end point, here 5, do intersect.
    EXPECT_TRUE(isIntersect(0, 5, 5, 9));
    EXPECT_FALSE(isIntersect(6, 8, 0, 5));
    EXPECT_FALSE(isIntersect(0, 4, 5, 9));
}

}  // namespace
}  // namespace Orvanta
