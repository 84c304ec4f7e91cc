/*
 * Builds roads from a few points and checks the height, wrapping and wall queries on them,
 * including roads with one point or none.
 */
#include "battle/world/model/Road.h"

#include <gtest/gtest.h>

namespace Orvanta {
namespace {

Road roadOf(const std::vector<LandPoint>& points) {
    Road road;
    for (const LandPoint& point : points) road.pushLandTurn(point.x, point.y);
    // The derived data is worked out from the points, so this runs after the last one is added.
    road._updateLandConfig();
    return road;
}

TEST(Road, KeepsItsSlopesBeyondItsEndsUnlessItIsARing) {
    Road road = roadOf({{0, 100}, {100, 200}, {150, 150}, {201, 99}});
    // Outside the points the end slopes go on: at -50 the first slope of 1 gives 100 - 50 = 50.
    for (auto [x, height] :
         std::vector<std::pair<float, float>>{{-50, 50}, {50, 150}, {100, 200}, {175, 125}, {250, 50}})
        EXPECT_FLOAT_EQ(road.getLandHeight(x), height) << x;
    road.setIsRing(true);
    // The ring wraps every 200, one short of the last point: 650 becomes 50, with height 150.
    for (auto [x, height] : std::vector<std::pair<float, float>>{{-50, 150}, {200, 100}, {650, 150}})
        EXPECT_FLOAT_EQ(road.getLandHeight(x), height) << x;
}

TEST(Road, NeedsNoPointsToAnswer) {
    Road none;
    none.setIsRing(true);
    EXPECT_EQ(none.getLandHeight(30), 0);
    EXPECT_EQ(none.getWorldMaxLogicPos(), 0);
    EXPECT_FALSE(none.isWall(30));
    EXPECT_EQ(roadOf({{5, 77}}).getLandHeight(300), 77);
}

TEST(Road, WrapsIntoASpanAndLeavesAnEmptyOneAlone) {
    struct Case {
        float min, max, x, wrapped;
    };
    // The result replaces x in place. From 200 to 700 the span is 500, so 100 becomes 600. A tiny
    // negative must give 0, not 1000, and an empty or reversed span changes nothing.
    for (Case c : std::vector<Case>{{0, 1000, 2000, 0},
                                    {0, 1000, -1, 999},
                                    {0, 1000, -1e-9f, 0},
                                    {200, 700, 100, 600},
                                    {5, 5, 9, 9},
                                    {9, 1, 40, 40}}) {
        Road::modifyPos(c.min, c.max, c.x);
        EXPECT_EQ(c.x, c.wrapped);
    }
}

TEST(Road, SteepStretchesAndTheEndsAreWalls) {
    // Two steps of width 1: the rise of 9 is passable, the rise of 10 is a wall.
    const Road road = roadOf({{0, 0}, {300, 0}, {301, 9}, {500, 9}, {501, 19}, {1001, 19}});
    for (auto [x, isWall] : std::vector<std::pair<float, bool>>{
             {-1, true}, {0, false}, {300.5f, false}, {500.5f, true}, {859, false}, {860, true}})
        EXPECT_EQ(road.isWall(x), isWall) << x;

    bool rises = false;
    Vec2 nearEnd, farEnd;
    EXPECT_FALSE(road.hasWall(100, 450, rises, nearEnd, farEnd));
    ASSERT_TRUE(road.hasWall(100, 700, rises, nearEnd, farEnd));
    EXPECT_EQ(std::tuple(rises, nearEnd, farEnd), std::tuple(true, Vec2(500, 9), Vec2(501, 19)));
    ASSERT_TRUE(road.hasWall(700, 100, rises, nearEnd, farEnd));
    // Walking left, the same wall is met from its upper end, so the points swap and it no longer
    // rises.
    EXPECT_EQ(std::tuple(rises, nearEnd, farEnd), std::tuple(false, Vec2(501, 19), Vec2(500, 9)));
    ASSERT_TRUE(road.hasWall(700, 900, rises, nearEnd, farEnd));
    // The end of the road counts as a wall from 860 on, reported with a height of 10000.
    EXPECT_EQ(nearEnd, Vec2(860, 10000));
}

}  // namespace
}  // namespace Orvanta
