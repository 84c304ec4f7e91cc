#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "record/types/ActivityInfo.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

// The claims of the activities' steps, and the draws and gifts that have functions of their own.

namespace {

using enum ActivityType;
using Step = ActivityExtraInfo;

constexpr int kMeals = 3;
constexpr int kWheelSlots = 10;

Value& requireRunning(Value* activity) {
    if (!activity || !isRunning(*activity)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return *activity;
}

Value& requireActivity(ServerCall& call, const char* idKey) {
    Value& activities = call.player()["activityMap"];
    const std::string id = call.request[idKey].asString();
    return requireRunning(activities.asMap().contains(id) ? &activities[id] : nullptr);
}

void payGold(Value& player, int price) {
    pay(player["gold"], std::max(price, 0), ReturnCodes::RET_NOT_ENOUGH_GOLD);
}

void tellActivity(ServerCall& call, Value& activity) {
    call.reply["activity_extra"]["gold"] = call.player()["gold"];
    call.reply["activity_extra"]["activityData"] = activity;
}

// The start of the meal that is served now.
int requireMealTime() {
    const auto today = [](const char* key, int meal) {
        const int minutes = static_cast<int>(ServerTables::getFraction(key + std::to_string(meal), 1) * 60);
        return static_cast<int>(getTimeAtTotay(minutes / 60, minutes % 60, 0));
    };
    for (int meal = 1; meal <= kMeals; ++meal) {
        const int start = today("vitality_startTime_", meal);
        if (start <= serverTime() && serverTime() <= today("vitality_endTime_", meal)) return start;
    }
    throw Refusal{StandInCodes::kTooEarly};
}

// The game takes them off by itself.
void takeIngredients(Value& player, const std::string& ingredients) {
    constexpr const char* kStores[] = {"itemMap",         "materialMap",       "fragmentMap",
                                       "ownExtraItemMap", "ownTreasureBoxMap", "ownPetGemMap"};
    for (const std::string& ingredient : splitToStringList(ingredients, ",")) {
        const std::size_t end = ingredient.find_first_of(":@");
        const std::string id = ingredient.substr(0, end);
        const auto store = std::ranges::find_if(
            kStores, [&](const char* name) { return player[name].asMap().contains(id); });
        if (store == std::end(kStores)) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_ITEM};
        pay(player[*store][id], std::atoi(ingredient.c_str() + end + 1), ReturnCodes::RET_NOT_ENOUGH_ITEM);
    }
}

void takeStep(Value& player, Value& activity, Value& step) {
    const ActivityType type = typeOf(activity);
    if (type == Words || type == ExchangeGoods || type == DiscountGifts) {
        if (step["curProcess"].asInt() >= step["limit"].asInt()) throw Refusal{StandInCodes::kClaimedAlready};
        add(step["curProcess"], 1);
        return type == DiscountGifts ? payGold(player, step["cntTarget"].asInt())
                                     : takeIngredients(player, step["strTarget"].asString());
    }
    if (type == Meal) {
        const int start = requireMealTime();
        if (std::exchange(step["curProcess"], start).asInt() == start)
            throw Refusal{StandInCodes::kClaimedAlready};
    } else {
        if (step["status"].asInt() >= Step::kClaimed) throw Refusal{StandInCodes::kClaimedAlready};
        if (!isReached(player, activity, step)) throw Refusal{StandInCodes::kTooEarly};
    }
    if (type == GrowthFund) payGold(player, step["cost"].asInt());
    step["status"] = int{Step::kClaimed};
}

void claimStep(ServerCall& call, Value& activity, int index) {
    ValueList steps = activity["extra"].asList();
    Value* step = findRecordAt(steps, index);
    if (!step) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    takeStep(call.player(), activity, *step);
    activity["extra"] = steps;
    for (const Value& reward : (*step)["rewardIds"].asList()) grant(call, reward.asString());
}

void claimRefund(ServerCall& call, Value& base) {
    const int state = std::exchange(base["cost"], int{Step::kClaimed}).asInt();
    if (state != Step::kClaimable)
        throw Refusal{state == Step::kClaimed ? StandInCodes::kClaimedAlready : StandInCodes::kTooEarly};
    grant(call, "Gold_Coin:" + std::to_string(getRefund(base)));
}

void drawFromCauldron(ServerCall& call, Value& base) {
    const std::vector<std::string> prizes = splitToStringVector(base["rewards"].asString(), ",");
    if (prizes.empty()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    const std::string& prize = prizes[roll(call.player(), static_cast<int>(prizes.size()))];
    payGold(call.player(), base["cost"].asInt());
    add(base["progress"], 1);
    grant(call, prize);
    call.reply["activity_extra"]["rewardId"] = prize.substr(0, prize.find_first_of(":@"));
}

void claim(ServerCall& call) {
    refreshActivities(call.player());
    Value& activity = requireActivity(call, "id");
    const int index = call.request["step"].asInt();
    if (typeOf(activity) == SevenDaySpending)
        claimRefund(call, activity["base"]);
    else if (typeOf(activity) == ActivityGacha && index == -1)
        drawFromCauldron(call, activity["base"]);
    else
        claimStep(call, activity, index);
    tellActivity(call, activity);
}

// The first slot has the best prize.
void turnWheel(ServerCall& call) {
    Value& wheel = requireRunning(findRunningActivity(call.player(), LuckyGacha));
    const std::vector<std::string> prizes = splitToStringVector(wheel["base"]["rewards"].asString(), ",");
    const int times = call.request["gachaTimes"].asInt();
    if ((times != 1 && times != 10) || prizes.size() != kWheelSlots)
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    payGold(call.player(), ServerTables::getParameter(times == 1 ? "luckyGachaOnce" : "luckyGachaTen", 1));
    ValueList draws;
    for (int i = 0; i < times; ++i) {
        const int slot =
            countDraw(wheel["base"], "luckyGachaFixedTimes") ? 0 : roll(call.player(), kWheelSlots);
        draws.push_back(ValueMap{{"index", slot}, {"mergeReward", grantAside(call, prizes[slot])}});
    }
    call.reply["result"] = draws;
    refreshActivities(call.player());
    tellActivity(call, wheel);
}

void breakEgg(ServerCall& call) {
    Value& base = requireRunning(findRunningActivity(call.player(), ChargeGacha))["base"];
    if (base["progress"].asInt() >= base["total"].asInt()) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    const int gold = openEgg(call.player(), base);
    add(call.player()["gold"], gold);
    call.reply["get_gold"] = gold;
}

void collectGift(ServerCall& call) {
    Value& gift = requireActivity(call, "activityId");
    if (typeOf(gift) != OneTimeGift) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    if (std::exchange(gift["base"]["cost"], int{Step::kClaimed}).asInt() == Step::kClaimed)
        throw Refusal{StandInCodes::kClaimedAlready};
    grantToMerge(call, gift["base"]["rewards"].asString());
}

void getBackMissed(ServerCall& call) {
    Value& player = call.player();
    Value& missed = player["offlineReward"];
    const bool isCopper = call.request["type"].asString() == "copper";
    const bool isDouble = call.request["isDouble"].asBool();
    const std::string kind = isCopper ? "Copper" : "Exp";
    const int single = std::exchange(missed["offline" + kind + "Num"], 0).asInt();
    const int doubled = std::exchange(missed["offlineDouble" + kind + "Num"], 0).asInt();
    const int amount = isDouble ? doubled : single;
    if (amount < 1) throw Refusal{StandInCodes::kClaimedAlready};
    if (isDouble) payGold(player, missed["offlineGetDouble" + kind + "Cost"].asInt());
    call.reply = missed;
    isCopper ? add(player["copper"], amount) : addTeamExp(call, amount);
    merge(call.reply, ValueMap{{"curGold", player["gold"]},
                               {"curCopper", player["copper"]},
                               {"teamLevel", player["teamLevel"]},
                               {"teamExp", player["teamExp"]}});
}

const ServerFunctions kFunctions{
    {"claimActivityReward", claim},  {"activityGacha", turnWheel},        {"chargeGacha", breakEgg},
    {"getReturnGifts", collectGift}, {"getOfflineReward", getBackMissed},
};

}  // namespace

}  // namespace Orvanta
