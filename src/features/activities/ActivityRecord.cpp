#include "features/activities/ActivityRecord.h"

#include "record/PlayerScoped.h"
#include "app/start/ModeFlags.h"
#include "core/base/FindRecord.h"
#include "core/player/secondsUntil.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget([] { ActivityRecord::deleteInstance(); });

}  // namespace

void ActivityRecord::syncWithConfig() {
    NOT_BUILT("ActivityRecord::syncWithConfig");
}

void ActivityRecord::applyServerActivitys(const Activities&) {
    NOT_BUILT("ActivityRecord::applyServerActivitys");
}

void ActivityRecord::finishActivity(ActivityType, const std::string&, int) {
    NOT_BUILT("ActivityRecord::finishActivity");
}

const ActivityInfo* ActivityRecord::getActivityByType(ActivityType type) const {
    for (const auto& [id, activity] : m_activityContainer) {
        if (activity.basic.type == static_cast<int>(type)) return &activity;
    }
    return nullptr;
}

bool ActivityRecord::isActived(ActivityType type) const {
    const ActivityInfo* activity = getActivityByType(type);
    return activity && activity->isActived();
}

bool ActivityRecord::isDoubleChargeActived() const {
    return isDebugMode || isActived(ActivityType::DoubleCharge);
}

bool ActivityRecord::isHalfGoldBuyEnergyActived() const {
    return isDebugMode || isActived(ActivityType::HalfPriceEnergy);
}

const ActivityInfo* ActivityRecord::getGachaChanceUpActivedActivity() {
    constexpr int kEnded = 3;
    for (auto& [id, activity] : m_activityContainer) {
        if (activity.basic.type != static_cast<int>(ActivityType::GachaChanceUp)) continue;
        if (activity.extras.empty() || activity.extras.front().status == kEnded) continue;
        if (activity.isActived()) return &activity;
        activity.extras.front().status = kEnded;
    }
    return nullptr;
}

std::vector<std::string> ActivityRecord::getGachaChanceUpDetail(int slot, bool asTargets) {
    const ActivityInfo* activity = getGachaChanceUpActivedActivity();
    const ActivityExtraInfo* step = activity ? findRecordAt(activity->extras, slot) : nullptr;
    if (!step || (asTargets && step->strTarget.empty())) return {};
    return asTargets ? splitToStringVector(step->strTarget, ",") : step->rewardIds;
}

bool ActivityRecord::isTimelimitedCharGachaActived() const {
    const ActivityInfo* activity = getActivityByType(ActivityType::TimeLimitedCharGacha);
    return activity && secondsUntil(activity->basic.endTimestamp) > 0;
}

bool ActivityRecord::isNeedShowGrowFoundNewBtn() const {
    return NOT_BUILT("ActivityRecord::isNeedShowGrowFoundNewBtn");
}

const ActivityInfo* ActivityRecord::fetchAdvanceNoticeActivity() {
    return NOT_BUILT("ActivityRecord::fetchAdvanceNoticeActivity");
}

bool ActivityRecord::isHalfEnergyCostActived() const {
    return NOT_BUILT("ActivityRecord::isHalfEnergyCostActived");
}

std::string ActivityRecord::getHardStageGetFactorActivityId() const {
    return NOT_BUILT("ActivityRecord::getHardStageGetFactorActivityId");
}

int ActivityRecord::getHardStageGetFactor() const {
    NOT_BUILT("ActivityRecord::getHardStageGetFactor");
    return 1;
}

std::string ActivityRecord::getNormalStageGetFactorActivityId() const {
    return NOT_BUILT("ActivityRecord::getNormalStageGetFactorActivityId");
}

int ActivityRecord::getNormalStageGetFactor() const {
    NOT_BUILT("ActivityRecord::getNormalStageGetFactor");
    return 1;
}

}  // namespace Orvanta
