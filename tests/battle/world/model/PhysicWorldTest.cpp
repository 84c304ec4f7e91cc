/*
 * Checks PhysicWorld's fall times, speed changes and polygon test with plain numbers and no world
 * around it.
 */
#include "battle/world/model/PhysicWorld.h"

#include <gtest/gtest.h>

namespace Orvanta {
namespace {

TEST(PhysicWorld, TellsWhenAThrowComesDown) {
    struct Case {
        float speed, height, seconds;
    };
    // All rows fit a gravity of 3500: from height 100 at rest the fall takes sqrt(200 / 3500) =
    // 0.239 seconds.
    for (const Case& c : std::vector<Case>{{0, 100, 0.239f}, {700, 0, 0.4f}, {-700, 210, 0.2f}, {0, -50, 0}})
        EXPECT_NEAR(PhysicWorld().getTimeOfSpeedYToZero(c.speed, c.height, 0), c.seconds, 0.001) << c.speed;
}

TEST(PhysicWorld, WindOutlastsAClear) {
    PhysicWorld physics;
    physics.setWindSpeed(10);
    physics.addAcceleratedX(30);
    physics.addAcceleratedY(500);
    Vec2 speed;
    physics.getNewSpeed(speed.x, speed.y, 0.5f);
    // Horizontally (10 + 30) * 0.5 = 20; after the clear only the wind adds, 20 + 10 = 30.
    EXPECT_EQ(speed, Vec2(20, -1500));
    physics.clear();
    physics.getNewSpeed(speed.x, speed.y, 1);
    EXPECT_EQ(speed, Vec2(30, 2000));
}

TEST(PhysicWorld, APolygonNeedsThreeCornersAndAnArea) {
    const PhysicWorld physics;
    // Corners 0.01 apart count as one.
    EXPECT_TRUE(physics.checkVertex({{0, 0}, {0.01f, 0}, {4, 0}, {0, 4}}));
    EXPECT_FALSE(physics.checkVertex({{0, 0}, {0.01f, 0}, {0, 4}}));
    EXPECT_FALSE(physics.checkVertex({{0, 0}, {1, 1}, {2, 2}}));
}

}  // namespace
}  // namespace Orvanta
