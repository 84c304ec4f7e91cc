#include "features/activities/activities/ActivityEnergyConfig.h"

#include "config/tables/ParameterTables.h"
#include "record/types/ActivityInfo.h"

namespace Orvanta {

namespace {

constexpr int kMeals = 3;
constexpr int kHour = 3600;

int readSecondOfDay(const char* key, int meal) {
    return Value(getFormulaParam(key + std::to_string(meal), 1) * kHour).asInt();
}

}  // namespace

const ActivityTimePoint& ActivityEnergyConfig::getTimePt() {
    if (!m_times.ranges.empty()) return m_times;
    for (int meal = 1; meal <= kMeals; ++meal) {
        const int start = readSecondOfDay("vitality_startTime_", meal);
        const int end = readSecondOfDay("vitality_endTime_", meal);
        m_times.ranges.push_back({start / kHour, start % kHour / 60, end / kHour, end % kHour / 60});
    }
    return m_times;
}

int ActivityEnergyConfig::getMealStatus(const ActivityExtraInfo& meal) {
    if (!meal.isOpen() && !meal.isClaimed()) return meal.status;
    const std::int64_t start = getTimePt().getCurStartTime();
    if (start < 0) return ActivityExtraInfo::kInProgress;
    const bool isEaten = meal.isClaimed() && std::abs(start - meal.curProcess) <= kHour;
    return isEaten ? ActivityExtraInfo::kClaimed : ActivityExtraInfo::kClaimable;
}

}  // namespace Orvanta
