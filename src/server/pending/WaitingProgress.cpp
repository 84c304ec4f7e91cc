#include "server/pending/WaitingProgress.h"

#include <algorithm>

#include "record/json/DescribeRecord.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {

template <>
RecordFields<SharedCounts> describe() {
    return {{"heard", &SharedCounts::heard}, {"sent", &SharedCounts::sent}};
}

template <>
RecordFields<ReportedCounters> describe() {
    return {{"heard", &ReportedCounters::heard},
            {"sent", &ReportedCounters::sent},
            {"phone", &ReportedCounters::m_phone},
            {"reports", &ReportedCounters::m_lastMark}};
}

// Achievements have a kind of their own among the changes.
template <>
RecordFields<WaitingProgress> describe() {
    return {{"statisMap", &WaitingProgress::m_tmpCacheStatisticsMap},
            {"counters", &WaitingProgress::m_counters},
            {"dayMissionMap", &WaitingProgress::m_dayMissions},
            {"dayCounts", &WaitingProgress::m_dayCounts},
            {"dayMark", &WaitingProgress::m_dayMark},
            {"dayEnd", &WaitingProgress::m_dayEnd},
            {"nextDay", &WaitingProgress::m_nextDay},
            {"nextDaySince", &WaitingProgress::m_nextDaySince}};
}

namespace {

bool isAsFar(int counter, int other) {
    return counter == other;
}

// What an upload tells of a mission.
bool isAsFar(const Mission& mission, const Mission& other) {
    return mission.processCount == other.processCount && mission.m_isComplete == other.m_isComplete &&
           mission.m_isClaimed == other.m_isClaimed;
}

template <class Map>
void forgetEqual(Map& waiting, const Map& delivered) {
    std::erase_if(waiting, [&](const auto& entry) {
        const auto found = delivered.find(entry.first);
        return found != delivered.end() && isAsFar(found->second, entry.second);
    });
}

}  // namespace

void WaitingProgress::send(const std::string& body) {
    const Reply told(body);
    told.read("statisMap", m_counters.sent, {});
    m_dayCounts.sent.clear();
    m_dayMark = m_counters.sent.empty() ? 0 : m_counters.m_lastMark;
    for (const auto& [id, mission] : told.get<std::map<std::string, Mission>>("dayMissionMap"))
        m_dayCounts.sent[id] = mission.processCount;
}

void WaitingProgress::withdraw() {
    m_counters.sent.clear();
    m_dayCounts.sent.clear();
}

void WaitingProgress::settle(const std::string& body) {
    const Reply told(body);
    forgetEqual(m_tmpCacheAchMap, told.get<std::map<int, Mission>>("achMap"));
    if (const auto counters = told.get<std::map<std::string, int>>("statisMap"); !counters.empty()) {
        forgetEqual(m_tmpCacheStatisticsMap, counters);
        m_counters.settle();
    }
    if (const auto missions = told.get<std::map<std::string, Mission>>("dayMissionMap"); !missions.empty()) {
        forgetEqual(m_dayMissions, missions);
        m_dayCounts.settle();
    }
}

void WaitingProgress::advance(Mission& mission, const Mission& other) {
    mission.processCount = std::max(mission.processCount, other.processCount);
    mission.percent = std::max(mission.percent, other.percent);
    mission.m_isComplete |= other.m_isComplete;
    mission.m_isClaimed |= other.m_isClaimed;
}

}  // namespace Orvanta
