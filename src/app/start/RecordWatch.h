#pragma once

#include <cstdint>

#include "core/base/Singleton.h"

namespace Orvanta {

// Takes the player's record anew when it has grown old: on each new day of the server, and when the phone has
// slept. It waits for a moment in which the player stands still.
class RecordWatch : public Singleton<RecordWatch> {
public:
    // A login has just brought the record.
    void start();

private:
    void tick();
    void noteFreshRecord();

    // The midnight before the record came.
    std::int64_t m_day = 0;
    // As the server tells it: it may stand in another time zone.
    std::int64_t m_dayEnd = 0;
    double m_lastTick = 0;
    double m_nextTry = 0;
    bool m_isOld = false;
    bool m_isAsking = false;
};

}  // namespace Orvanta
