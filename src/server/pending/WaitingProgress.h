#pragma once

#include <map>
#include <string>

#include "record/types/Mission.h"
#include "server/pending/ReportedCounters.h"

namespace Orvanta {

// Achievements, counters and the day's missions that have advanced since the server heard of them.
struct WaitingProgress {
    // This body goes out. Whether it has arrived tells the answer, or else the next record.
    void send(const std::string& body);
    void withdraw();
    bool isInDoubt() const { return !m_counters.sent.empty() || !m_dayCounts.sent.empty(); }
    // The server has it all from this body, but not what has changed since.
    void settle(const std::string& body);
    // It only goes forward, whoever knows more.
    static void advance(Mission& mission, const Mission& other);

    // By type.
    std::map<int, Mission> m_tmpCacheAchMap;
    // By the counter's name.
    std::map<std::string, int> m_tmpCacheStatisticsMap;
    ReportedCounters m_counters;
    // By id, of the server's day that ends then; 0 is one that hasn't been told.
    std::map<std::string, Mission> m_dayMissions;
    SharedCounts m_dayCounts;
    // Of the battle's report that they went with, if any.
    int m_dayMark = 0;
    int m_dayEnd = 0;
    // Counts by the type of mission, from after that: they are for the next day, whose missions aren't known
    // yet.
    std::map<int, int> m_nextDay;
    int m_nextDaySince = 0;
};

}  // namespace Orvanta
