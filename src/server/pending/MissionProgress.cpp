#include "server/pending/MissionProgress.h"

#include <algorithm>

namespace Orvanta {

void advance(Mission& mission, const Mission& other) {
    mission.processCount = std::max(mission.processCount, other.processCount);
    mission.percent = std::max(mission.percent, other.percent);
    mission.m_isComplete |= other.m_isComplete;
    mission.m_isClaimed |= other.m_isClaimed;
}

bool isAsFar(const Mission& mission, const Mission& other) {
    return mission.processCount == other.processCount && mission.m_isComplete == other.m_isComplete &&
           mission.m_isClaimed == other.m_isClaimed;
}

}  // namespace Orvanta
