#include "features/activities/DayMissionManager.h"

namespace Orvanta {

void DayMissionManager::loadDayMissionConfig() {
    NOT_BUILT("DayMissionManager::loadDayMissionConfig");
}

void DayMissionManager::loadOnlineRecord(const JsonValue&) {
    NOT_BUILT("DayMissionManager::loadOnlineRecord");
}

}  // namespace Orvanta
