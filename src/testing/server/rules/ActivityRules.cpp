/*
 * Keeps the progress of a player's activities and decides when their steps can be claimed. What
 * the player does or pays comes in through the two counting functions, which raise a score in the
 * activity's base or the process of a step; refreshActivities derives the rest from the record and
 * the clock. Both ways go through forEachRunning, so an activity that has not begun or is over
 * stays as it was. Steps move from in progress to claimable, and isReached answers for a claim,
 * for some types from the score instead of the status. All state lives in the player's record and
 * is changed in place.
 */
#include "testing/server/rules/ActivityRules.h"

#include "core/base/ClampedNumbers.h"
#include "record/types/ActivityInfo.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

using enum ActivityType;
using Step = ActivityExtraInfo;

constexpr int kSpendingDays = 7;
constexpr int kGoldOfEggs[] = {20, 30, 50, 88, 100};
constexpr int kGoldOfSureEgg = 500;

void forEachRunning(Value& player, const std::function<void(Value& activity)>& change) {
    Value& activities = player["activityMap"];
    for (const auto& entry : activities.asMap()) {
        // The subscript gives a reference that can be changed; its key comes from the map itself,
        // so nothing is inserted during the walk. The callback must not add or remove activities
        // either.
        if (Value& activity = activities[entry.first]; isRunning(activity)) change(activity);
    }
}

void changeSteps(Value& activity, const std::function<void(Value& step, int index)>& change) {
    // The callback works on a copy that replaces "extra" afterwards. Anything it wrote to "extra"
    // by another way would be lost.
    ValueList steps = activity["extra"].asList();
    for (int index = 0; index < std::ssize(steps); ++index) change(steps[index], index);
    activity["extra"] = steps;
}

// Takes the total so far, not an increase. With a target of 10 and a process of 7, a value of 5
// changes nothing and 12 makes the step claimable. Steps already claimable or claimed are left
// alone, so repeated refreshes neither take a reward back nor offer it twice.
void reach(Value& step, int value) {
    if (step["status"].asInt() != Step::kInProgress) return;
    step["curProcess"] = std::max(step["curProcess"].asInt(), value);
    if (value >= step["cntTarget"].asInt()) step["status"] = int{Step::kClaimable};
}

void reachInAllSteps(Value& activity, int value) {
    changeSteps(activity, [value](Value& step, int) { reach(step, value); });
}

// From 0 on.
int getSpendingDay(Value& base) {
    return (serverTime() - std::max(getTimeFromString(base["startTime"].asString()), 0)) / kSecondsOfDay;
}

void refreshSpendingDay(Value& base) {
    const int day = getSpendingDay(base);
    // Stays on the last step once the week is over. From then on the refund opens, if anything was
    // spent; "cost" holds the status of that refund, not an amount.
    base["curStep"] = std::min(day, kSpendingDays - 1);
    if (day >= kSpendingDays && base["cost"].asInt() == Step::kInProgress && base["progress"].asInt() > 0)
        base["cost"] = int{Step::kClaimable};
}

// True the first time in a day.
bool beginsDay(Value& base) {
    // Asking uses up the answer: the call stamps the record with the end of today, so a second one
    // on the same day gets false. Ask once per refresh, and only for a type that needs it.
    return std::exchange(base["dayEnd"], startOfNextDay()).asInt() != startOfNextDay();
}

// A pass gives its first step once for each purchase, the second once a day, however often it is bought. What
// the next purchase or the end would take away comes by mail.
void refreshPass(Value& player, Value& activity) {
    ValueList steps = activity["extra"].asList();
    if (steps.size() < 2) return;
    Value& base = activity["base"];
    // References into the local copy of the steps, which is why "extra" is written back at the
    // end.
    Value &bonus = steps[0]["status"], &gift = steps[1]["status"];
    // Asks a copy of the card map, so that a subscript for a card never bought leaves no entry in
    // the player's record.
    const int end = Value(player["card_map"])[steps[1]["strTarget"].asString()]["end_time"].asInt();
    // A negative end means that the pass never runs out.
    const bool isHeld = end < 0 || end > serverTime();
    // A purchase shows by its new end time. That is noted only while the pass is held, so a lapsed
    // pass keeps the old one for comparison.
    const bool isNew = isHeld && std::exchange(base["heldUntil"], end).asInt() != end;
    // The flag remembers today's gift apart from its status, which goes back to in progress when
    // the pass lapses. A pass bought again on the same day then finds the gift claimed.
    if (beginsDay(base))
        base["hasTakenGift"] = false;
    else if (gift.asInt() == Step::kClaimed)
        base["hasTakenGift"] = true;
    if (isNew || !isHeld) {
        // Has to come before the status is overwritten, which would lose the bonus that was not
        // yet claimed.
        if (bonus.asInt() == Step::kClaimable)
            sendMail(player, {"Your pass", "This bonus was still waiting for you.", "The mayor",
                              describeRewards(steps[0])});
        bonus = int{isHeld ? Step::kClaimable : Step::kInProgress};
    }
    gift = int{!isHeld                         ? Step::kInProgress
               : base["hasTakenGift"].asBool() ? Step::kClaimed
                                               : Step::kClaimable};
    activity["extra"] = steps;
}

// Each day of an order once, however late and in whichever order the publisher confirms them.
void countChargeDay(Value& base, int orderedAt) {
    // An order from before the start counts for the first day. Two orders of one day find the same
    // entry in "chargedOn" and add 1 between them.
    const int time = std::max(orderedAt, getTimeFromString(base["startTime"].asString()));
    Value& isCounted = base["chargedOn"][std::to_string(dayOf(time))];
    if (!std::exchange(isCounted, true).asBool()) add(base["progress"], 1);
}

// One egg for each payment that is large enough, however large, up to the limit of the day.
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
    return getTimeFromString(activity["base"]["startTime"].asString()) <= serverTime() && !hasEnded(activity);
}

bool hasEnded(Value& activity) {
    const int end = getTimeFromString(activity["base"]["endTime"].asString());
    // An end below 1 stands for no end, and the last second itself still belongs to the activity.
    return end >= 1 && end < serverTime();
}

Value* findRunningActivity(Value& player, ActivityType type) {
    Value* found = nullptr;
    forEachRunning(player, [&](Value& activity) {
        // The walk goes on after a match, so the check for null is what keeps the first one. The
        // pointer leads into the player's record.
        if (!found && typeOf(activity) == type) found = &activity;
    });
    return found;
}

Value* findRankedActivity(Value& player, ActivityType type) {
    Value* activity = findActivityOfType(player, static_cast<int>(type));
    if (!activity) return nullptr;
    Value& base = (*activity)["base"];
    return base["isSettled"].asBool() && base["settledDay"].asInt() != today() ? nullptr : activity;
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
        // The type is tested first, so that beginsDay leaves the day stamp of other types alone.
        if (type == ChargeGacha && beginsDay(activity["base"])) activity["base"]["dayTimes"] = 0;
        if (type == ForeverCard || type == MonthCard) refreshPass(player, activity);
    });
}

std::string describeRewards(Value& step) {
    std::string rewards;
    for (const Value& reward : step["rewardIds"].asList())
        rewards += (rewards.empty() ? "" : ",") + reward.asString();
    return rewards;
}

// Types with a score compare it here and do not look at the status, so they still answer true
// after a claim; the caller has to tell claimed steps apart. The others rely on the mark that
// reach or a refresh has set.
bool isReached(Value& player, Value& activity, Value& step) {
    const int target = step["cntTarget"].asInt();
    const bool isMarked = step["status"].asInt() == Step::kClaimable;
    switch (typeOf(activity)) {
        case ChargeCount:
            return player["chargeUserCount"].asInt() >= target;
        case TotalCharge:
        case ChargeDays:
        case GachaScore:
        case ActivityGacha:
        case TotalItemsUsed:
        case TotalStagesPassed:
        case TotalGoldSpent:
        case TotalCopperSpent:
        case LuckyGacha:
            return activity["base"]["progress"].asInt() >= target;
        case LevelRewards:
            return player["teamLevel"].asInt() >= target;
        case TimeLimitedCharGacha:
            return player["timeGachaScore"].asInt() >= target;
        case GrowupRewards:
            // The level marks the step in refreshActivities, but it opens only once "growthMoney"
            // is not 0.
            return isMarked && player["growthMoney"].asInt() != 0;
        case GrowthFund:
            return player["vipLev"].asInt() >= activity["base"]["vipLimitLevel"].asInt() &&
                   player["teamLevel"].asInt() >= step["limit"].asInt();
        default:
            return isMarked;
    }
}

int getRefund(Value& base) {
    return static_cast<int>(ServerTables::getFraction("activity_7day_cost_y", 1) *
                            base["progress"].asFloat());
}

bool isRefundOpen(Value& player) {
    Value* week = findRunningActivity(player, SevenDaySpending);
    if (!week) return false;
    // During the week the refund counts as open even with nothing spent; afterwards there has to
    // be something to pay back.
    Value& base = (*week)["base"];
    return base["cost"].asInt() != Step::kClaimed &&
           (getSpendingDay(base) < kSpendingDays || base["progress"].asInt() > 0);
}

bool countDraw(Value& base, const char* cycleKey) {
    add(base["progress"], 1);
    // The draw is counted first, so in a cycle of 10 the tenth is the sure one, not the first. The
    // lower bound of 1 prevents a division by zero.
    return base["progress"].asInt() % std::max(ServerTables::getParameter(cycleKey, 1), 1) == 0;
}

int openEgg(Value& player, Value& base) {
    return countDraw(base, "breakEggDefiniteTimes") ? kGoldOfSureEgg
                                                    : kGoldOfEggs[roll(player, std::size(kGoldOfEggs))];
}

void countForActivities(Value& player, ActivityType type, int count, const std::string& key) {
    if (count <= 0) return;
    forEachRunning(player, [&](Value& activity) {
        Value& base = activity["base"];
        // Spending after the seventh day is left out, so the refund stops growing.
        if (typeOf(activity) != type || (type == SevenDaySpending && getSpendingDay(base) >= kSpendingDays))
            return;
        // These two types count in their first step, and only for the stage or enemy that it
        // names; the others count in the base.
        const bool countsInStep = type == StagePassed || type == EnemyKilled;
        if (!countsInStep) {
            add(base["progress"], count);
            base["progressAt"] = serverTime();
        }
        changeSteps(activity, [&](Value& step, int index) {
            // reach wants a total, so the count is added to the process first, with a sum that
            // cannot overflow.
            if (countsInStep && index == 0 && step["strTarget"].asString() == key)
                reach(step, clampedSum(step["curProcess"].asInt(), count));
            // "curStep" is as recent as the last refresh. Without one on a new day, the spending
            // would go to the step of an earlier day.
            if (type == SevenDaySpending && index == base["curStep"].asInt()) add(step["curProcess"], count);
        });
    });
}

void countChargeForActivities(Value& player, int gold, int orderedAt) {
    // Comes first so that a new day has cleared "dayTimes" before earnEgg compares it with the
    // limit.
    refreshActivities(player);
    add(player["chargeUserCount"], 1);
    countForActivities(player, TotalCharge, gold);
    forEachRunning(player, [gold, orderedAt](Value& activity) {
        Value& base = activity["base"];
        const ActivityType type = typeOf(activity);
        if (type == ChargeDays) countChargeDay(base, orderedAt);
        if (type == ChargeGacha) earnEgg(base, gold);
        if (type != SingleCharge) return;
        // The largest single payment counts, not their sum: 30 and then 50 give 50.
        base["progress"] = std::max(base["progress"].asInt(), gold);
        reachInAllSteps(activity, gold);
    });
}

}  // namespace Orvanta
