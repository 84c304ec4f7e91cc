#pragma once

#include <cstdint>

#include "core/base/Singleton.h"

namespace Orvanta {

// Brings the player's energy back with time.
class EnergyClock : public Singleton<EnergyClock> {
public:
    // 0 when no point is on its way, -1 until the server has told.
    int getSecondsToNext() const;
    void setSecondsToNext(int seconds);
    // Adds the points that have come back since.
    void restore();

private:
    // Of the server; 0 and -1 as above.
    std::int64_t m_nextTime = -1;
};

}  // namespace Orvanta
