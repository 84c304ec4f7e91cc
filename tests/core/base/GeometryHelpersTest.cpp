/*
 * Tests the angle of a vector, which is 180 for (1, 0), and the overlap of two ranges, whose end
 * points count.
 */
#include "core/base/GeometryHelpers.h"

namespace Orvanta {
namespace {

TEST(GeometryHelpersTest, AnglesAndRanges) {
    EXPECT_FLOAT_EQ(getAngleOfVec(1, 0), 180);
    EXPECT_FLOAT_EQ(getAngleOfVec(0, 1), 270);
    EXPECT_FLOAT_EQ(getAngleOfVec(-1, 0), 360);
    EXPECT_TRUE(isIntersect(0, 5, 5, 9));
    EXPECT_FALSE(isIntersect(6, 8, 0, 5));
    EXPECT_FALSE(isIntersect(0, 4, 5, 9));
}

}  // namespace
}  // namespace Orvanta
