#pragma once

#include <string>

#include "engine/base/Value.h"
#include "record/types/ActivityType.h"

namespace Orvanta {

// What the functions of the activities share. An activity is an entry of "activityMap": its "base", and its
// steps under "extra".

ActivityType typeOf(Value& activity);
bool isRunning(Value& activity);
bool hasEnded(Value& activity);
// The first of its type that runs, or null.
Value* findRunningActivity(Value& player, ActivityType type);
// The one whose score stands on the board, or null. It goes on the day after the ranks were paid.
Value* findRankedActivity(Value& player, ActivityType type);
// Brings up to date what follows from the record and the date, such as steps for levels.
void refreshActivities(Value& player);
// The player did something that the running activities of this type count.
void countForActivities(Value& player, ActivityType type, int count, const std::string& key = "");
// What the claim of a step takes in exchange is left to it.
bool isReached(Value& player, Value& activity, Value& step);
// "Gold_Coin:10,Ore_1:2".
std::string describeRewards(Value& step);
// The gold that the first week pays back.
int getRefund(Value& base);
// Something may still come back.
bool isRefundOpen(Value& player);
// Counts the draw, and answers whether it is the one in so many that is sure to win.
bool countDraw(Value& base, const char* cycleKey);
// Answers the gold in it.
int openEgg(Value& player, Value& base);
// For a payment that has bought so much gold.
void countChargeForActivities(Value& player, int gold, int orderedAt);

}  // namespace Orvanta
