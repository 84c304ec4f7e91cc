#pragma once

#include <map>
#include <optional>
#include <string>

#include "core/base/Singleton.h"
#include "record/types/Mission.h"
#include "server/pending/ReportedCounters.h"

namespace Orvanta {

struct BattleReport;
class ReplyObject;
class RequestBody;

// Owns the achievements, counters and missions of the day that have advanced since the server heard of them.
class WaitingProgress : public Singleton<WaitingProgress> {
public:
    // For who changes something: the file follows in the next turn.
    static WaitingProgress& change();
    // A mission only goes forward, whoever knows more.
    static void advance(Mission& mission, const Mission& other);

    // The bodies of the uploads; empty when nothing waits.
    std::string writeAchievements();
    std::string writeCounters();
    std::string writeDayMissions();
    // The counters that wait, as far as the game knows better than the server.
    std::map<std::string, int> getCounters() const;

    // A battle's report carries the counters, or only those that it has to when it was made for an older
    // record. By its number a record tells later whether it has arrived.
    void sendWith(BattleReport& report, bool isOld);
    std::optional<bool> hasTaken(int mark, const ReplyObject& record) const {
        return m_counters.hasTaken(mark, record);
    }

    // This body goes out. Whether it has arrived tells the answer, or else the next record.
    void send(const std::string& body);
    void withdraw();
    bool isInDoubt() const { return !m_counters.sent.empty() || !m_dayCounts.sent.empty(); }
    // The server has all that this body tells, but not what has changed since.
    void settle(const std::string& body);
    // The game has just taken this record: what it lacks of the progress is shown on it.
    void takeRecord(const ReplyObject& record);

    // As `writeAchievements` has written them.
    void readAchievements(const std::string& body);
    // The player's file.
    void load(const ReplyObject& file);
    void save(RequestBody& file) const;

    // By type.
    std::map<int, Mission> m_tmpCacheAchMap;
    // By the counter's name.
    std::map<std::string, int> m_tmpCacheStatisticsMap;
    ReportedCounters m_counters;
    // By id, of the server's day that ends at `m_dayEnd`; 0 is one that hasn't been told.
    std::map<std::string, Mission> m_dayMissions;
    SharedCounts m_dayCounts;
    // The number of the battle's report that the day's missions went with, if any.
    int m_dayMark = 0;
    int m_dayEnd = 0;
    // Counts by the type of mission, from after that: they are for the next day, whose missions aren't known
    // yet.
    std::map<int, int> m_nextDay;
    int m_nextDaySince = 0;
};

}  // namespace Orvanta
