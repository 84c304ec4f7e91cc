#include "server/pending/WaitingProgress.h"

#include <algorithm>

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

void WaitingProgress::forget(const WaitingProgress& delivered) {
    forgetEqual(m_tmpCacheAchMap, delivered.m_tmpCacheAchMap);
    forgetEqual(m_tmpCacheStatisticsMap, delivered.m_tmpCacheStatisticsMap);
    forgetEqual(m_dayMissions, delivered.m_dayMissions);
}

void WaitingProgress::advance(Mission& mission, const Mission& other) {
    mission.processCount = std::max(mission.processCount, other.processCount);
    mission.percent = std::max(mission.percent, other.percent);
    mission.m_isComplete |= other.m_isComplete;
    mission.m_isClaimed |= other.m_isClaimed;
}

}  // namespace Orvanta
