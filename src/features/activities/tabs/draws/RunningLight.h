#pragma once

#include <deque>
#include <functional>
#include <vector>

namespace Orvanta {

// The light of the lucky wheel. It runs to each won slot in turn, and slows down before the last.
class RunningLight {
public:
    static constexpr int kSlots = 10;

    void start(const std::vector<int>& wonSlots);
    void updateRunning(float dt);
    // The runs that have not ended.
    int getPending() const { return static_cast<int>(m_wonSlots.size()); }

    std::function<void(int slot)> m_onLight;
    std::function<void()> m_onArrived;

private:
    void startNextRunning(float firstWait);
    float getNextWait() const;

    std::deque<int> m_wonSlots;
    // Both count on beyond the ring.
    int m_position = 0;
    int m_target = 0;
    int m_stepsTaken = 0;
    float m_wait = 0;
    float m_elapsed = 0;
};

}  // namespace Orvanta
