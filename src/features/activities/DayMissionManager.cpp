#include "features/activities/DayMissionManager.h"

namespace Orvanta {

void DayMissionManager::loadDayMissionConfig() {
    NOT_BUILT("DayMissionManager::loadDayMissionConfig");
}

}  // namespace Orvanta
