#pragma once

#include <map>
#include <string>

#include "record/types/Mission.h"
#include "server/pending/ReportedCounters.h"

namespace Orvanta {

class ReplyObject;
class RequestBody;

// Owns the missions of the server's day that have advanced since the server heard of them, and what is done
// after that day's end, before the next one's missions are known. `dayEnd` names a day; 0 is one that hasn't
// been told.
class WaitingDayMissions {
public:
    // By id.
    using Missions = std::map<std::string, Mission>;

    const Missions& list() const { return m_missions; }

    void noteAdvance(const std::string& id, const Mission& mission, int dayEnd);
    // The day is over, and its progress has no more use. Counts go by the type of mission.
    void countForNextDay(int type, int count, int dayEnd);

    // The game has just taken this record and its missions: what they lack of the progress is shown on them.
    void takeRecord(const ReplyObject& record, Missions& missions, int dayEnd);
    // What was counted for the next day, if this is the one.
    std::map<int, int> takeCountsFor(int dayEnd);

    // These go out.
    void send(const Missions& told);
    void withdraw() { m_counts.sent.clear(); }
    bool isInDoubt() const { return !m_counts.sent.empty(); }
    void settle(const Missions& delivered);

    // Their part of the progress in the player's file.
    void load(const ReplyObject& progress);
    void save(RequestBody& progress) const;

private:
    Missions m_missions;
    SharedCounts m_counts;
    int m_dayEnd = 0;
    std::map<int, int> m_nextDay;
    int m_nextDaySince = 0;
};

}  // namespace Orvanta
