#pragma once

#include <functional>
#include <map>
#include <string>

namespace Orvanta {

// A timer that a script has started.
struct TimerInfo {
    int id = 0;
    float interval = 0;
    // -1 for ever.
    int count = 0;
    // Until the next firing. At 0 it fires in the next step, and that firing isn't counted.
    float delay = 0;
    float elapsed = 0;
    int fired = 0;
    std::string scriptName;
};

// The script timers of a world or an entity. One that has run out stays.
class ScriptTimers {
public:
    bool contains(int id) const { return m_timers.contains(id); }
    // Replaces the timer of the same id.
    void add(const TimerInfo& timer) { m_timers[timer.id] = timer; }
    void remove(int id) { m_timers.erase(id); }
    void clear() { m_timers.clear(); }
    // In the order of the ids; `fire` may add and remove timers.
    void update(float dt, const std::function<void(const TimerInfo&)>& fire);

private:
    std::map<int, TimerInfo> m_timers;
};

}  // namespace Orvanta
