#pragma once

namespace Orvanta {

// Fires at an interval, driven by its owner's frames.
class LocalTriggerTimer {
public:
    explicit LocalTriggerTimer(float interval) : m_interval(interval) {}

    // True when the interval is over; what a long frame has beyond it is dropped.
    bool update(float dt) {
        m_elapsed += dt;
        if (m_elapsed < m_interval) return false;
        m_elapsed = 0;
        return true;
    }

private:
    float m_elapsed = 0;
    float m_interval;
};

}  // namespace Orvanta
