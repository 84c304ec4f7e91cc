#include "features/activities/missions/DayMissionManager.h"

#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget([] {
    DayMissionManager& missions = *DayMissionManager::getInstance();
    missions.m_pendingMissions.clear();
    missions.m_dayMissions.clear();
    missions.m_hasGetChestRecord.clear();
});

}  // namespace

void DayMissionManager::loadDayMissionConfig() {
    NOT_BUILT("DayMissionManager::loadDayMissionConfig");
}

void DayMissionManager::loadOnlineRecord(const JsonValue&) {
    NOT_BUILT("DayMissionManager::loadOnlineRecord");
}

void DayMissionManager::gernerateDayMissionRecord(bool) {
    NOT_BUILT("DayMissionManager::gernerateDayMissionRecord");
}

void DayMissionManager::loadFromJson(JsonDocument&) {
    NOT_BUILT("DayMissionManager::loadFromJson");
}

void DayMissionManager::loadChestInfoConfig(const JsonValue&, const char*) {
    NOT_BUILT("DayMissionManager::loadChestInfoConfig");
}

}  // namespace Orvanta
