#include "testing/server/rules/ActivityRules.h"

#include "core/base/ClampedNumbers.h"
#include "record/types/ActivityInfo.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

using enum ActivityType;
using Step = ActivityExtraInfo;

constexpr int kSpendingDays = 7;

void forEachRunning(Value& player, const std::function<void(Value& activity)>& change) {
    Value& activities = player["activityMap"];
    for (const auto& entry : activities.asMap()) {
        if (Value& activity = activities[entry.first]; isRunning(activity)) change(activity);
    }
}

void changeSteps(Value& activity, const std::function<void(Value& step, int index)>& change) {
    ValueList steps = activity["extra"].asList();
    for (int index = 0; index < std::ssize(steps); ++index) change(steps[index], index);
    activity["extra"] = steps;
}

void reach(Value& step, int value) {
    if (step["status"].asInt() != Step::kInProgress) return;
    step["curProcess"] = std::max(step["curProcess"].asInt(), value);
    if (value >= step["cntTarget"].asInt()) step["status"] = int{Step::kClaimable};
}

void reachInAllSteps(Value& activity, int value) {
    changeSteps(activity, [value](Value& step, int) { reach(step, value); });
}

void refreshSpendingDay(Value& base) {
    const int day =
        (serverTime() - std::max(getTimeFromString(base["startTime"].asString()), 0)) / kSecondsOfDay;
    base["curStep"] = std::min(day, kSpendingDays - 1);
    if (day >= kSpendingDays && base["cost"].asInt() == Step::kInProgress && base["progress"].asInt() > 0)
        base["cost"] = int{Step::kClaimable};
}

// True the first time in a day.
bool beginsDay(Value& base) {
    return std::exchange(base["dayEnd"], startOfNextDay()).asInt() != startOfNextDay();
}

void earnEgg(Value& base, int gold) {
    if (gold < ServerTables::getParameter("breakEggPerMoney", 1) ||
        base["dayTimes"].asInt() >= ServerTables::getParameter("breakEggLimitTimes", 1))
        return;
    add(base["dayTimes"], 1);
    add(base["total"], 1);
}

}  // namespace

ActivityType typeOf(Value& activity) {
    return static_cast<ActivityType>(activity["base"]["type"].asInt());
}

bool isRunning(Value& activity) {
    const int end = getTimeFromString(activity["base"]["endTime"].asString());
    return getTimeFromString(activity["base"]["startTime"].asString()) <= serverTime() &&
           (end < 1 || serverTime() <= end);
}

Value* findRunningActivity(Value& player, ActivityType type) {
    Value* found = nullptr;
    forEachRunning(player, [&](Value& activity) {
        if (!found && typeOf(activity) == type) found = &activity;
    });
    return found;
}

void refreshActivities(Value& player) {
    forEachRunning(player, [&player](Value& activity) {
        const ActivityType type = typeOf(activity);
        if (type == TeamLevel || type == GrowupRewards)
            reachInAllSteps(activity, player["teamLevel"].asInt());
        if (type == CharacterPower) reachInAllSteps(activity, player["statistics_maxCharPower"].asInt());
        if (type == GodEquip || type == ServerCard) reachInAllSteps(activity, player["maxStageIdx"].asInt());
        if (type == LuckyGacha) reachInAllSteps(activity, activity["base"]["progress"].asInt());
        if (type == SevenDaySpending) refreshSpendingDay(activity["base"]);
        if (type == ChargeGacha && beginsDay(activity["base"])) activity["base"]["dayTimes"] = 0;
    });
}

void countForActivities(Value& player, ActivityType type, int count, const std::string& key) {
    if (count <= 0) return;
    forEachRunning(player, [&](Value& activity) {
        Value& base = activity["base"];
        if (typeOf(activity) != type ||
            (type == SevenDaySpending && base["cost"].asInt() != Step::kInProgress))
            return;
        const bool countsInStep = type == StagePassed || type == EnemyKilled;
        if (!countsInStep) add(base["progress"], count);
        changeSteps(activity, [&](Value& step, int index) {
            if (countsInStep && index == 0 && step["strTarget"].asString() == key)
                reach(step, clampedSum(step["curProcess"].asInt(), count));
            if (type == SevenDaySpending && index == base["curStep"].asInt()) add(step["curProcess"], count);
        });
    });
}

void countChargeForActivities(Value& player, int gold) {
    refreshActivities(player);
    add(player["chargeUserCount"], 1);
    countForActivities(player, TotalCharge, gold);
    forEachRunning(player, [gold](Value& activity) {
        Value& base = activity["base"];
        const ActivityType type = typeOf(activity);
        if (type == ChargeDays && beginsDay(base)) add(base["progress"], 1);
        if (type == ChargeGacha) earnEgg(base, gold);
        if (type != SingleCharge) return;
        base["progress"] = std::max(base["progress"].asInt(), gold);
        reachInAllSteps(activity, gold);
    });
}

}  // namespace Orvanta
