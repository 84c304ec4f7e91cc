/*
 * Checks that a Rect with negative sizes acts as the area it covers, here from (0, 0) to (10, 20).
 */
#include "engine/base/Geometry.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Rect, NegativeSizesMeanTheSameRectangle) {
    const Rect rect(10, 20, -10, -20);
    EXPECT_TRUE(rect.containsPoint(Vec2(0, 20)));
    EXPECT_FALSE(rect.containsPoint(Vec2(-0.1f, 20)));
    // They meet only in the corner (0, 0), which counts.
    EXPECT_TRUE(rect.intersectsRect(Rect(-5, -5, 5, 5)));
    EXPECT_FALSE(rect.intersectsRect(Rect(11, 0, 5, 5)));
    EXPECT_EQ(rect.unionWithRect(Rect(30, 5, -1, 1)), Rect(0, 0, 30, 20));
}
