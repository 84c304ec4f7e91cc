#pragma once

#include <functional>
#include <map>


namespace Orvanta {

// The timers that scripts set on an entity.
class EntityTimers {
public:
    // `times` -1 has no limit; a delay of 0 fires at the next update, uncounted. A taken id keeps its timer.
    void add(int id, float interval, int times, float delay);
    void remove(int id) { m_timers.erase(id); }
    void clear() { m_timers.clear(); }
    bool isEmpty() const { return m_timers.empty(); }
    // `fire(id)` may add and remove timers.
    void update(float dt, const std::function<void(int)>& fire);

private:
    struct TimerInfo {
        bool advance(float dt);

        float interval = 0;
        int times = -1;
        float delay = 0;
        float elapsed = 0;
        int count = 0;
    };

    std::map<int, TimerInfo> m_timers;
};

}  // namespace Orvanta
