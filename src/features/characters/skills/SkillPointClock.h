#pragma once

#include <cstdint>
#include <string>

namespace Orvanta {

// Brings the player's skill points back with time, and counts down to the next one.
class SkillPointClock {
public:
    // Adds those that have come since the last one.
    void catchUp();
    // The next one has come, or several while the phone slept.
    void takeDue();
    // Points were spent: a whole period begins, or the running one goes on.
    void restart();
    void resume();
    void stop() { m_isCountingDown = false; }

    // Of the server; 0 while nothing is counted.
    std::int64_t getNextTime() const { return m_isCountingDown ? m_nextTime : 0; }
    std::string getText() const;

private:
    bool m_isCountingDown = false;
    std::int64_t m_nextTime = 0;
};

}  // namespace Orvanta
