// What the chapters give without a fight: star chests, the reward for a whole chapter, and sweeps.
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/StageRules.h"

namespace Orvanta {

namespace {

// The stars needed for the three chests of one difficulty. The same steps serve the normal and the
// hard chests, hence the doubled kChests below.
constexpr std::array kChestStars{12, 20, 30};
constexpr int kChests = kChestStars.size();
constexpr int kMostSweeps = 10;
constexpr int kMaxStars = 3;

// starsIn is below 0 for a stage that hasn't been won. Without the lower bound, results of 3, 3
// and -1 would add up to 5 instead of 6.
int starsInChapter(const Value& player, const ServerTables::Chapter& chapter, bool isHard) {
    int stars = 0;
    for (const std::string& stage : chapter.stages)
        stars += std::max(0, starsIn(player, recordIdOf(stage, isHard)));
    return stars;
}

void claimChest(ServerCall& call) {
    const int index = call.request["idx"].asInt();
    const int box = call.request["box_idx"].asInt();
    ServerTables::Chapter chapter = ServerTables::findChapter(index);
    // Boxes 0 to 2 are the normal chests and 3 to 5 the hard ones: box 4 is hard and needs
    // kChestStars[1], which is 20. The range is tested first, so that the array is never read with
    // a negative index.
    if (box < 0 || box >= 2 * kChests ||
        starsInChapter(call.player(), chapter, box >= kChests) < kChestStars[box % kChests])
        throw Refusal{StandInCodes::kNotPassed};

    Value& stored = call.player()["sections_rd"][std::to_string(index)]["box_status"];
    ValueList status = stored.asList();
    // The stored list can be missing or short, so it is filled up with zeros to six before it is
    // indexed. The work is done on a local list, and a refused claim leaves the stored one
    // untouched.
    status.resize(2 * kChests, 0);
    if (std::exchange(status[box], 1).asInt() != 0) throw Refusal{StandInCodes::kClaimedAlready};
    stored = status;
    // The attributes count from 1, so box 4 is paid from "rewardIds5".
    grant(call, chapter.attributes["rewardIds" + std::to_string(box + 1)].asString());
}

void claimChapter(ServerCall& call) {
    Value& player = call.player();
    const int index = call.request["index"].asInt();
    const bool isHard = call.request["type"].asString() == "hard";
    ServerTables::Chapter chapter = ServerTables::findChapter(index);
    // Winning the last stage is enough, with however few stars; only a result below 0 is refused.
    if (starsIn(player, recordIdOf(chapter.lastStage, isHard)) < 0) throw Refusal{StandInCodes::kNotPassed};
    Value& isClaimed = player["sections_reward"][isHard ? "hard" : "normal"][std::to_string(index)];
    if (std::exchange(isClaimed, true).asBool()) throw Refusal{StandInCodes::kClaimedAlready};
    // The game reads these claims only beside those of the chests.
    if (player["sections_rd"].isNone()) player["sections_rd"] = ValueMap();
    grantMerged(call, chapter.attributes[isHard ? "totalHardRewards" : "totalRewards"].asString());
}

// One of "Ore_1@2:3,Wood_1@1:1", by the weights behind the colons; empty for an empty list.
std::string drawReward(const std::string& list) {
    std::string drawn;
    double total = 0;
    for (const std::string& entry : splitToStringList(list, ",")) {
        // The last colon parts the weight from the reward: "Ore_1@2:3" has the weight 3 and is
        // drawn as "Ore_1@2". An entry without a colon weighs 1 and is kept whole.
        const std::size_t colon = entry.rfind(':');
        const double weight = colon == std::string::npos ? 1 : readNumber(entry.c_str() + colon + 1);
        total += weight;
        // Draws in a single pass: each entry replaces the one held so far with the chance of its
        // weight in the total up to here. With the weights 3 and 1, the first is taken at once and
        // then replaced in one case of four, which leaves it three in four.
        if (Random::unit() * total < weight) drawn = entry.substr(0, colon);
    }
    return drawn;
}

int getDropFactor(ServerCall& call) {
    const bool isHard = call.request["stageType"].asString() == "hard";
    Value* activity = findRunningActivity(
        call.player(), isHard ? ActivityType::HardDropFactor : ActivityType::NormalDropFactor);
    ValueList steps = activity ? (*activity)["extra"].asList() : ValueList();
    // Only the first step of the activity counts. Without an activity or steps the factor is 1,
    // and a step without a usable target can't lower it to 0 and so wipe out the drops.
    return steps.empty() ? 1 : std::max(steps.front()["cntTarget"].asInt(), 1);
}

Value sweepOnce(ServerCall& call, Value& stage) {
    // "50,100" gives from 50 to 100 copper. A single number is both bounds, and an empty text
    // gives none.
    const std::vector<int> coins = splitToIntVector(stage["coinGet"].asString(), ",");
    const int copper = coins.empty() ? 0 : Random::between(coins.front(), coins.back());
    grantMerged(call, "Copper_Coin:" + std::to_string(copper * getDropFactor(call)));
    ValueList rewards;
    for (const char* list : {"winRewards1", "winRewards2", "winRewards3"}) {
        const std::string reward = drawReward(stage[list].asString());
        if (reward.empty()) continue;
        // The factor repeats the reward that was drawn; it doesn't draw again. The record of the
        // round names the reward once, and likewise the copper before it is multiplied: with 70
        // drawn and a factor of 2, 140 are granted and 70 recorded.
        for (int times = getDropFactor(call); times > 0; --times) grantMerged(call, reward);
        rewards.emplace_back(reward);
    }
    addTeamExp(call, stage["teamExp"].asInt());
    return ValueMap{{"copper", copper}, {"team_exp", stage["teamExp"].asInt()}, {"rewards", rewards}};
}

int countGained(const ServerCall& call, const std::string& itemId) {
    // A copy, because indexing needs a Value that may change, and the call is const here.
    Value reply = call.reply;
    int count = 0;
    for (auto [kind, gains] : reply["merge_rewards"].asMap()) count += gains[itemId].asInt();
    return count;
}

// Fewer than asked for once the wanted items have dropped.
ValueList sweepRounds(ServerCall& call, const std::string& recordId, int times) {
    const std::string wantedId = call.request["target_id"].asString();
    const int wanted = call.request["target_count"].asInt();
    Value stage = ServerTables::findStage(recordId);
    ValueList rounds;
    // A wanted count below 1 means no goal, so all rounds are played. Otherwise the goal is tested
    // before each round: with 5 wanted and 2 dropped each time, it stops after the third round,
    // with 6.
    while (std::ssize(rounds) < times && (wanted < 1 || countGained(call, wantedId) < wanted))
        rounds.push_back(sweepOnce(call, stage));
    return rounds;
}

void sweep(ServerCall& call) {
    Value& player = call.player();
    const int times = call.request["sweepTimes"].asInt();
    const std::string stageType = call.request["stageType"].asString();
    const std::string recordId = recordIdOf(call.request["stageName"].asString(), stageType == "hard");
    if (times < 1 || times > kMostSweeps) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    if (stageType != "history" && starsIn(player, recordId) < kMaxStars)
        throw Refusal{StandInCodes::kNotPassed};
    // Asks for all the rounds requested, though the sweep may end sooner.
    refuseWithoutEnters(player, stageType, recordId, times);

    const ValueList rounds = sweepRounds(call, recordId, times);
    const int swept = static_cast<int>(rounds.size());
    // Paid after the rounds, because only then is their number known. If 10 were requested and the
    // goal was reached in 4, then 4 sweep items, 4 times the energy and 4 enters are used.
    pay(player["itemMap"]["Consumables_sweep"], swept, ReturnCodes::RET_NOT_ENOUGH_ITEM);
    call.reply["extra"]["energy_lefttime"] = payEnergy(player, energyCostOf(recordId) * swept);
    if (!stageType.empty()) add(entersToday(player, stageType, recordId), swept);
    // A stage type can have rules of its own, registered under a name such as "swept hard"; a type
    // without them is passed over.
    if (const auto rules = ServerFunctions::find("swept " + stageType)) rules(call);
    call.reply["result"] = rounds;
    // Read last, so that the reply has the energy after payment and the level after all the
    // rounds.
    for (const char* key : {"energy", "teamLevel", "teamExp"}) call.reply["extra"][key] = player[key];
}

const ServerFunctions kFunctions{
    {"claimSectionStarReward", claimChest},
    {"stage/claimSectionReward", claimChapter},
    {"stage/sweep", sweep},
};

}  // namespace

}  // namespace Orvanta
