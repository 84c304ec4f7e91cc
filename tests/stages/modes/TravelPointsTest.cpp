/*
 * Moves a stopped clock past the cool-down of the travel points and compares the points and the
 * wait for the next one.
 */
#include "stages/modes/TravelPoints.h"

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "player/time/secondsUntil.h"

namespace Orvanta {

namespace {

TEST(TravelPointsTest, ComeBackOneWithEachCoolDownUpToTheMost) {
    constexpr int kNow = 1000;
    struct Case {
        int points;
        int freshTime;
        int seconds;
        int pointsThen;
        int secondsToNext;
    };
    // With 60 seconds a point, the third row has 20 + 170 = 190 seconds behind it: three points,
    // and 50 seconds left. A freshTime ahead of the clock counts as now, and 0 or -1 starts no
    // cool-down.
    for (const Case& each : std::vector<Case>{
             {3, kNow - 20, 0, 3, 40},
             {3, kNow - 20, 40, 4, 60},
             {1, kNow - 20, 170, 4, 50},
             {3, kNow + 20, 59, 3, 1},
             {4, kNow, 500, 5, 0},
             {3, -1, 500, 3, 0},
             {3, 0, 500, 3, 0},
         }) {
        clock_control::stopAt(kNow, 0);
        TravelPoints points(5, 60);
        points.set(each.points, each.freshTime);
        clock_control::advance(each.seconds);
        points.catchUp();
        EXPECT_EQ(points.getPoints(), each.pointsThen) << each.freshTime << " after " << each.seconds;
        EXPECT_EQ(std::max(secondsUntil(points.getNextTime()), 0), each.secondsToNext) << each.freshTime;
    }
    clock_control::useSystem();
}

}  // namespace

}  // namespace Orvanta
