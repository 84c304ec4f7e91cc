/*
 * Registers the daily missions as observer on construction, before an event can be passed on.
 */
#include "features/activities/missions/StatisticsManager.h"

#include "features/activities/missions/DayMissionManager.h"

namespace Orvanta {

StatisticsManager::StatisticsManager() {
    AddObserver(DayMissionManager::getInstance());
}

}  // namespace Orvanta
