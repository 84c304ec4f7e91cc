#include "battle/actors/entity/EntityTimers.h"



namespace Orvanta {

void EntityTimers::add(int id, float interval, int times, float delay) {
    m_timers.emplace(id, TimerInfo{interval, times, delay});
}

void EntityTimers::update(float dt, const std::function<void(int)>& fire) {
    for (auto next = m_timers.begin(); next != m_timers.end();) {
        const int id = next->first;
        if (next->second.advance(dt)) fire(id);
        next = m_timers.upper_bound(id);
    }
}

bool EntityTimers::TimerInfo::advance(float dt) {
    if (delay != 0) {
        if (times != -1 && count >= times) return false;
        elapsed += dt;
        if (elapsed <= delay) return false;
        elapsed = 0;
        ++count;
    }
    delay = interval;
    return true;
}

}  // namespace Orvanta
