/*
 * Looks the activity up by its id at each access and falls back to shared, unchanging defaults
 * when the activity or the step isn't there, so readers need no null check.
 */
#include "features/activities/activities/ActivityRef.h"

#include "features/activities/activities/ActivityRecord.h"

namespace Orvanta {

ActivityInfo* ActivityRef::find() const {
    return ActivityRecord::getInstance()->findActivity(m_id);
}

const ActivityInfo& ActivityRef::operator*() const {
    static const ActivityInfo kGone;
    const ActivityInfo* activity = find();
    return activity ? *activity : kGone;
}

const ActivityExtraInfo& ActivityRef::step(int index) const {
    static const ActivityExtraInfo kMissing{.status = ActivityExtraInfo::kEnded};
    return hasStep(index) ? (*this)->extras[index] : kMissing;
}

}  // namespace Orvanta
