#include "features/activities/ActivityRecord.h"

#include "record/PlayerScoped.h"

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

const ActivityInfo* ActivityRecord::getActivityByType(ActivityType) const {
    return NOT_BUILT("ActivityRecord::getActivityByType");
}

bool ActivityRecord::isTimelimitedCharGachaActived() const {
    return NOT_BUILT("ActivityRecord::isTimelimitedCharGachaActived");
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
