#include "battle/world/model/ScriptTimers.h"

namespace Orvanta {
namespace {

// Whether the timer fires in this step.
bool advance(TimerInfo& timer, float dt) {
    if (timer.delay != 0) {
        if (timer.count != -1 && timer.fired >= timer.count) return false;
        timer.elapsed += dt;
        if (timer.elapsed <= timer.delay) return false;
        timer.elapsed = 0;
        ++timer.fired;
    }
    timer.delay = timer.interval;
    return true;
}

}  // namespace

void ScriptTimers::update(float dt, const std::function<void(const TimerInfo&)>& fire) {
    for (auto next = m_timers.begin(); next != m_timers.end();) {
        const int id = next->first;
        if (advance(next->second, dt)) fire(TimerInfo(next->second));
        next = m_timers.upper_bound(id);
    }
}

}  // namespace Orvanta
