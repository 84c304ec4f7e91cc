// What an event still owes when it ends: the prize of the player's rank, and all that could be claimed.
#include "record/types/ActivityInfo.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/today.h"

namespace Orvanta {
namespace {

using enum ActivityType;
using Step = ActivityExtraInfo;

struct Ranking {
    const char* title;
    const char* board;
    // Null: the event's steps have them, each with its last rank and the score that it takes.
    const char* prizes;
};

const std::map<ActivityType, Ranking> kRankings{
    {PowerRank, {"Power race", "totalFight", nullptr}},
    {GachaScore, {"Tavern star", "activityGachaScore", "data/activity/gacha_score_rank_rewards.json"}},
    {PvpRank, {"Arena cup", "arenaRank", "data/activity/pvp_score_rank_rewards.json"}},
    {TimeLimitedCharGacha, {"Limited draw", "getTimeGachaRank", "stand-in/tables/limitedGachaRanks.json"}},
};

std::string findPrizeInSteps(Value& activity, Value& row) {
    for (Value step : activity["extra"].asList())
        if (row["rank"].asInt() <= step["curProcess"].asInt() &&
            row["score"].asInt() >= step["cntTarget"].asInt())
            return describeRewards(step);
    return "";
}

void payForRank(ServerCall& call, Value& player, Value& activity) {
    const auto ranking = kRankings.find(typeOf(activity));
    if (ranking == kRankings.end()) return;
    const auto& [title, board, prizes] = ranking->second;
    for (Value& row : getBoardRows(call, board)) {
        if (row["recordId"] != player["record_id"]) continue;
        const int rank = row["rank"].asInt();
        const std::string prize =
            prizes ? Settlement::findPrize(prizes, rank) : findPrizeInSteps(activity, row);
        if (!prize.empty())
            sendMail(player, {title, "It is over, and you came in as number " + std::to_string(rank) + ".",
                              "The mayor", prize});
    }
}

void addUnclaimed(Value& player, Value& activity, Leftovers& leftovers) {
    for (Value step : activity["extra"].asList())
        if (step["status"].asInt() < Step::kClaimed && step["cost"].asInt() == 0 &&
            isReached(player, activity, step))
            leftovers.add(describeRewards(step));
    Value& base = activity["base"];
    int gold = 0;
    if (typeOf(activity) == SevenDaySpending && base["cost"].asInt() != Step::kClaimed)
        gold = getRefund(base);
    if (typeOf(activity) == ChargeGacha)
        while (base["progress"].asInt() < base["total"].asInt()) gold += openEgg(player, base);
    if (gold > 0) leftovers.add("Gold_Coin:" + std::to_string(gold));
}

const Settlement kEvents([](ServerCall& call, const std::string& account) {
    Value& player = call.playerOf(account);
    Value& activities = player["activityMap"];
    Leftovers leftovers;
    refreshActivities(player);
    for (const auto& entry : activities.asMap()) {
        Value& activity = activities[entry.first];
        if (!hasEnded(activity) || std::exchange(activity["base"]["isSettled"], true).asBool()) continue;
        activity["base"]["settledDay"] = today();
        payForRank(call, player, activity);
        addUnclaimed(player, activity, leftovers);
    }
    leftovers.mailTo(player);
});

}  // namespace
}  // namespace Orvanta
