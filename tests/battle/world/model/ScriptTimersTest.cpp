#include "battle/world/model/ScriptTimers.h"

#include <gmock/gmock.h>

namespace Orvanta {
namespace {

TEST(ScriptTimers, AFiringWithoutDelayIsNotCounted) {
    struct Case {
        TimerInfo timer;
        std::vector<int> seconds;
    };
    for (const auto& [timer, seconds] :
         std::vector<Case>{{{.interval = 1.5f, .count = 2, .delay = 2.5f}, {3, 5}},
                           {{.interval = 1.5f, .count = 2, .delay = 0}, {1, 3, 5}},
                           {{.interval = 2.5f, .count = -1, .delay = 0.5f}, {1, 4, 7}},
                           {{.interval = 0, .count = 1, .delay = 0}, {1, 2, 3, 4, 5, 6, 7, 8}}}) {
        ScriptTimers timers;
        timers.add(timer);
        std::vector<int> fired;
        for (int second = 1; second <= 8; ++second)
            timers.update(1, [&](const TimerInfo&) { fired.push_back(second); });
        EXPECT_EQ(fired, seconds);
    }
}

TEST(ScriptTimers, AFiringMayRemoveAndReplaceTimers) {
    ScriptTimers timers;
    for (const int id : {1, 2, 3}) timers.add({.id = id, .count = -1});
    std::vector<int> fired;
    const auto fire = [&](const TimerInfo& timer) {
        if (timer.id == 1) timers.remove(1);
        timers.remove(2);
        if (timer.id == 3) timers.add({.id = 3, .count = -1, .delay = 10});
        fired.push_back(timer.id);
    };
    timers.update(1, fire);
    timers.update(1, fire);
    EXPECT_THAT(fired, testing::ElementsAre(1, 3));
}

}  // namespace
}  // namespace Orvanta
