#pragma once

#include <map>
#include <optional>
#include <string>

#include "core/base/Singleton.h"
#include "record/types/Mission.h"
#include "server/pending/ReportMarks.h"
#include "server/pending/ReportedCounters.h"
#include "server/pending/WaitingDayMissions.h"

namespace Orvanta {

struct BattleReport;
class ReplyObject;
class RequestBody;

// Owns the achievements and counters that have advanced since the server heard of them. The day's missions
// have an owner of their own in it.
class WaitingProgress : public Singleton<WaitingProgress> {
public:
    // For who changes something: the file follows in the next turn.
    static WaitingProgress& change();

    // The bodies of the uploads; empty when nothing waits.
    std::string writeAchievements();
    std::string writeCounters();
    std::string writeDayMissions();
    // The counters that wait, as far as the game knows better than the server.
    std::map<std::string, int> getCounters() const;

    // A battle's report carries the counters, or only those that it has to when it was made for an older
    // record. By its mark a record tells later whether it has arrived.
    void sendWith(BattleReport& report, bool isOld);
    std::optional<bool> hasTaken(int mark, const ReplyObject& record) const {
        return m_marks.isIn(record, mark);
    }
    std::optional<bool> hasSentArrived(const ReplyObject& record) const {
        return hasTaken(m_sentMark, record);
    }

    // This body goes out, the end of a battle with its mark. Whether it has arrived tells the answer, or else
    // the next record.
    void send(const std::string& body, int mark = 0);
    void withdraw();
    bool isInDoubt() const { return !m_counters.sent.empty() || m_dayMissions.isInDoubt(); }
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
    ReportMarks m_marks;
    WaitingDayMissions m_dayMissions;

private:
    // Of what was sent last.
    int m_sentMark = 0;
};

}  // namespace Orvanta
