/*
 * Drives a timer with fixed steps and records in which updates its callback fires, for different
 * repeat counts and step lengths.
 */
#include "battle/actors/entity/ObjTimer.h"

using namespace Orvanta;

TEST(ObjTimer, FiresAfterItsDelayAsOftenAsTold) {
    struct Case {
        int repeat;
        float step;
        std::vector<int> firingSteps;
    };
    // A count of 0 still fires once, and -1 goes on without end. A step of 3 spans several
    // intervals but fires once per update.
    for (const auto& [repeat, step, expected] : std::vector<Case>{
             {2, 0.5f, {2, 4}}, {0, 0.5f, {2}}, {-1, 0.5f, {2, 4, 6}}, {-1, 3, {1, 2, 3, 4, 5, 6}}}) {
        ObjTimer timer;
        timer.setInterval(1);
        timer.setDelay(0.5f);
        timer.setRepeatTimes(repeat);
        std::vector<int> fired;
        for (int i = 1; i <= 6; ++i) {
            // Replaced before each update so that it records the current step.
            timer.setCallback([&] { fired.push_back(i); });
            timer.update(step);
        }
        EXPECT_EQ(fired, expected) << repeat << " " << step;
    }
}
