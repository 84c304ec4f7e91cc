#include "core/base/ClampedNumbers.h"
#include "record/types/ActivityInfo.h"
#include "stages/MainRoad.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

// The activities that a player begins with, and their progress: the game uploads none, so all is counted
// here.

namespace {

using enum ActivityType;

constexpr int kMostDaysMissed = 7;
constexpr int kCopperOfDay = 5000;
constexpr int kExpOfDay = 50;
constexpr int kGoldToDoubleADay = 20;

// What a player's record, and not the event, counts for it.
const std::map<ActivityType, const char*> kCountsBesideEvents{{ChargeCount, "chargeUserCount"},
                                                              {TimeLimitedCharGacha, "timeGachaScore"}};

std::string dateIn(int days) {
    const std::time_t time = serverTime() + days * kSecondsOfDay;
    std::tm date{};
    localtime_r(&time, &date);
    return std::to_string(date.tm_year + 1900) + "-" + std::to_string(date.tm_mon + 1) + "-" +
           std::to_string(date.tm_mday);
}

// The window names the last day, so that counts to its end.
void setDates(Value& base) {
    const int days = base["lastsDays"].asInt();
    const std::string end = days > 0 ? dateIn(days - 1) + "-23-59-59" : "";
    merge(base, ValueMap{{"startTime", dateIn(0)},
                         {"endTime", end},
                         {"endTimestamp", getTimeFromString(end)},
                         {"isSettled", false}});
}

// What has ended is settled by now, and makes room for the next of its type.
bool mayFollow(const Value& base, Value* former) {
    return !former || (hasEnded(*former) && (*former)["base"]["id"] != memberOf(base, "id"));
}

// Each begins with the first login that finds it in the table. A prepared record keeps its own of a type.
void offerActivities(Value& player) {
    if (player["hasOwnActivities"].asBool()) return;
    for (Value& activity : readOwnRows("activities")) {
        Value& base = activity["base"];
        Value* former = findActivityOfType(player, base["type"].asInt());
        if (!mayFollow(base, former)) continue;
        if (former) eraseMember(player["activityMap"], (*former)["base"]["id"].asString());
        setDates(base);
        if (const auto count = kCountsBesideEvents.find(typeOf(activity)); count != kCountsBesideEvents.end())
            player[count->second] = 0;
        player["activityMap"][base["id"].asString()] = activity;
    }
}

// The computer's clock was ahead when they were offered.
void beginLateOnes(Value& player) {
    for (const auto& [id, activity] : player["activityMap"].asMap())
        if (Value& base = player["activityMap"][id]["base"];
            getTimeFromString(base["startTime"].asString()) >= startOfNextDay())
            setDates(base);
}

// Whole days. Those that wait already stay.
void offerWhatWasMissed(Value& player) {
    const int lastLogin = std::exchange(player["lastLoginAt"], serverTime()).asInt();
    const int missed = today() - dayOf(lastLogin) - 1;
    if (lastLogin == 0 || missed < 1) return;
    Value& offer = player["offlineReward"];
    for (const auto& [kind, amountOfDay] :
         {std::pair<std::string, int>("Copper", kCopperOfDay), {"Exp", kExpOfDay}}) {
        const int waiting = offer["offline" + kind + "Num"].asInt() / amountOfDay;
        const int days = std::min(waiting + missed, kMostDaysMissed);
        merge(offer, ValueMap{{"offline" + kind + "Num", days * amountOfDay},
                              {"offlineDouble" + kind + "Num", 2 * days * amountOfDay},
                              {"offlineGetDouble" + kind + "Cost", days * kGoldToDoubleADay}});
    }
}

void completeRecord(ServerCall& call) {
    Value& player = call.player();
    offerActivities(player);
    beginLateOnes(player);
    offerWhatWasMissed(player);
    refreshActivities(player);
    for (const char* key : {"activityMap", "offlineReward"}) call.reply[key] = ValueMap(player[key].asMap());
    for (const auto& [type, count] : kCountsBesideEvents) call.reply[count] = player[count].asInt();
}

void countSpending(Value& player, Value before) {
    const int gold = clampedDifference(before["gold"].asInt(), player["gold"].asInt());
    if (gold > 0) refreshActivities(player);
    countForActivities(player, SevenDaySpending, gold);
    countForActivities(player, TotalGoldSpent, gold);
    countForActivities(player, TotalCopperSpent,
                       clampedDifference(before["copper"].asInt(), player["copper"].asInt()));
}

// What is sold leaves the bag too. The game counts the same by itself.
void countUsedItems(ServerCall& call) {
    static const std::set<std::string> kUses{"useExpAddItem", "useExpAddItemEx", "stage/success",
                                             "stageSuccess",  "stage/sweep",     "sweepStage"};
    if (!kUses.contains(call.function)) return;
    Value items = call.player()["itemMap"];
    for (const auto& [id, count] : call.wealthBefore["itemMap"].asMap())
        countForActivities(call.player(), TotalItemsUsed, count.asInt() - items[id].asInt());
}

void countWins(ServerCall& call, int wins) {
    const std::string stageType = call.request["stageType"].asString();
    const std::string stage = stageOfRecordId(call.request["stageName"].asString());
    countForActivities(call.player(), StagePassed, wins, stage);
    // A hero's story counts only when it is swept.
    const bool isSweptStory = stageType == "history" && call.function == "stage/sweep";
    // Those of a lent hero are a story's.
    const bool isStory = !ServerTables::findStage(stage)["useNpcCharId"].asString().empty();
    if (!isStory && (stageType.empty() || stageType == "normal" || isSweptStory))
        countForActivities(call.player(), TotalStagesPassed, wins);
    for (const auto& [kind, kills] : call.request["killEnemys"].asMap())
        countForActivities(call.player(), EnemyKilled, kills.asInt(), kind);
}

void countProgress(ServerCall& call) {
    static const std::map<std::string, int> kPointsOfDraw{
        {"gachaNormal", 1}, {"gachaSpecial", 10}, {"gachaVip", 10}};
    if (call.wealthBefore.isNone()) return;
    countSpending(call.player(), call.wealthBefore);
    countUsedItems(call);
    if (call.function == "stage/success" || call.function == "stageSuccess") countWins(call, 1);
    if (call.function == "stage/sweep")
        countWins(call, static_cast<int>(call.reply["result"].asList().size()));
    if (call.function == "sweepStage") countWins(call, call.request["sweepTimes"].asInt());
    if (kPointsOfDraw.contains(call.function))
        countForActivities(call.player(), GachaScore,
                           call.request["times"].asInt() * kPointsOfDraw.at(call.function));
}

const ServerFunctions kFunctions{
    {"record activities", completeRecord},
    {"after activities", countProgress},
};

}  // namespace

}  // namespace Orvanta
