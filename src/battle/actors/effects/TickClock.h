#pragma once

namespace Orvanta {

// The beat of an effect that acts again and again: at once, then after each interval, at most once a step.
class TickClock {
public:
    bool isDue(float dt, float interval) {
        m_tickTime += dt;
        if (m_tickTime <= m_nextTickTime) return false;
        m_nextTickTime += interval;
        return true;
    }

private:
    float m_tickTime = 0;
    float m_nextTickTime = 0;
};

}  // namespace Orvanta
