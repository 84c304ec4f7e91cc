#pragma once

#include <map>
#include <string>

#include "record/types/Mission.h"

namespace Orvanta {

// Achievements, counters and the day's missions that have advanced since the server heard of them. Each says
// how far it is, so it may arrive twice.
struct WaitingProgress {
    bool isEmpty() const;
    // But not what has changed since.
    void forget(const WaitingProgress& delivered);
    // It only goes forward, whoever knows more.
    static void advance(Mission& mission, const Mission& other);

    // By type.
    std::map<int, Mission> m_tmpCacheAchMap;
    // By the counter's name.
    std::map<std::string, int> m_tmpCacheStatisticsMap;
    // By id, of the server's day that ends then; 0 is one that hasn't been told.
    std::map<std::string, Mission> m_dayMissions;
    int m_dayEnd = 0;
    // Counts by the type of mission, from after that: they are for the next day, whose missions aren't known
    // yet.
    std::map<int, int> m_nextDay;
    int m_nextDaySince = 0;
};

}  // namespace Orvanta
