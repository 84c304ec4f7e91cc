#pragma once

#include <string>

namespace Orvanta {

// Brings the player's skill points back with time, and counts down to the next one.
class SkillPointClock {
public:
    // Adds those that have come since the last one.
    void catchUp();
    void passSecond();
    // Points were spent: a whole period begins, or the running one goes on.
    void restart();
    void resume();
    void stop() { m_isCountingDown = false; }

    bool isCountingDown() const { return m_isCountingDown; }
    std::string getText() const;

private:
    bool m_isCountingDown = false;
    // Seconds.
    int m_countdown = 0;
};

}  // namespace Orvanta
