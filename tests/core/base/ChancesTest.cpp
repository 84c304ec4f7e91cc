/*
 * Tests the weighted draw of an index and the search for the largest value, including empty input,
 * where the first gives -1 and the second 0.
 */
#include "core/base/Chances.h"

namespace Orvanta {
namespace {

TEST(ChancesTest, AnIndexIsDrawnByItsWeight) {
    EXPECT_EQ(ChooseProbability({}), -1);
    EXPECT_EQ(ChooseProbability({0, 0}), -1);
    Random::seed(1);
    std::vector<int> counts(4);
    for (int i = 0; i < 10000; ++i) ++counts[ChooseProbability({0, 1, 0, 3})];
    // An index of weight 0 is not drawn.
    EXPECT_EQ(counts[0] + counts[2], 0);
    EXPECT_NEAR(counts[3], 7500, 200);
}

TEST(ChancesTest, TheFirstOfTheLargestIsChosen) {
    EXPECT_EQ(ChooseMaxInFloatArray({1, 3, 3}), 1);
    EXPECT_EQ(ChooseMaxInFloatArray({-1, -2}), 0);
    EXPECT_EQ(ChooseMaxInFloatArray({}), 0);
}

}  // namespace
}  // namespace Orvanta
