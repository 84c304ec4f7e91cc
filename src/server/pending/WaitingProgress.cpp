#include "server/pending/WaitingProgress.h"

#include <algorithm>

#include "record/json/parsers/Reply.h"

namespace Orvanta {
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

bool WaitingProgress::isEmpty() const {
    return m_tmpCacheAchMap.empty() && m_tmpCacheStatisticsMap.empty() && m_dayMissions.empty();
}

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
