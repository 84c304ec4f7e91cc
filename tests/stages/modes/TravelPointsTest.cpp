#include <gtest/gtest.h>

#include "stages/modes/TravelPoints.h"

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
    for (const Case& each : std::vector<Case>{
             {3, kNow - 20, 0, 3, 40},
             {3, kNow - 20, 40, 4, 60},
             {3, kNow + 20, 59, 3, 1},
             {4, kNow, 500, 5, 0},
             {3, -1, 500, 3, 0},
             {3, 0, 500, 3, 0},
         }) {
        TravelPoints points(5, 60);
        points.set(each.points, each.freshTime, kNow);
        for (int i = 0; i < 4 * each.seconds; ++i) points.update(0.25f);
        EXPECT_EQ(std::pair(points.getPoints(), points.getSecondsToNext()),
                  std::pair(each.pointsThen, each.secondsToNext))
            << each.freshTime << " after " << each.seconds;
    }
}

}  // namespace

}  // namespace Orvanta
