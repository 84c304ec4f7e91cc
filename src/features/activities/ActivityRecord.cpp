#include "features/activities/ActivityRecord.h"

namespace Orvanta {

void ActivityRecord::syncWithConfig() {
    NOT_BUILT("ActivityRecord::syncWithConfig");
}

void ActivityRecord::applyServerActivitys(const Activities&) {
    NOT_BUILT("ActivityRecord::applyServerActivitys");
}

void ActivityRecord::finishActivity(ActivityType, const std::string&, int) {
    NOT_BUILT("ActivityRecord::finishActivity");
}

}  // namespace Orvanta
