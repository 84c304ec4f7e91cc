#pragma once

#include "features/activities/activities/ActivityTimePoint.h"

namespace Orvanta {

struct ActivityExtraInfo;

// When the free meals are served.
class ActivityEnergyConfig {
public:
    const ActivityTimePoint& getTimePt();
    // The status that the step of a meal has at this time of day.
    int getMealStatus(const ActivityExtraInfo& meal);

private:
    ActivityTimePoint m_times;
};

}  // namespace Orvanta
