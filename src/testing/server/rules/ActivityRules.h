#pragma once

#include <string>

#include "engine/base/Value.h"
#include "record/types/ActivityType.h"

namespace Orvanta {

// What the functions of the activities share. An activity is an entry of "activityMap": its "base", and its
// steps under "extra".

ActivityType typeOf(Value& activity);
bool isRunning(Value& activity);
// The first of its type that runs, or null.
Value* findRunningActivity(Value& player, ActivityType type);
// Brings up to date what follows from the record and the date, such as steps for levels.
void refreshActivities(Value& player);
// The player did something that the running activities of this type count.
void countForActivities(Value& player, ActivityType type, int count, const std::string& key = "");
// For a payment that has bought so much gold.
void countChargeForActivities(Value& player, int gold);

}  // namespace Orvanta
