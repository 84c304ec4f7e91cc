/*
 * Stores a mission's key in its row, which lets a list find the mission again without a pointer.
 */
#include "features/activities/missions/MissionRow.h"

#include "record/types/Mission.h"

namespace Orvanta {

MissionKey MissionKey::of(const Mission& mission) {
    return {mission.m_type, mission.id};
}

void MissionRow::setMission(Mission* mission, bool hasGot) {
    m_key = MissionKey::of(*mission);
    m_hasGot = hasGot;
}

}  // namespace Orvanta
