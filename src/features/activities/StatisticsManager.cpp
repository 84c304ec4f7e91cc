#include "features/activities/StatisticsManager.h"

namespace Orvanta {

void StatisticsManager::addUpgrageCharTimes(int) {
    NOT_BUILT("StatisticsManager::addUpgrageCharTimes");
}

}  // namespace Orvanta
