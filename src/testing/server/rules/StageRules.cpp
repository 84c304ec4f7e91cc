/*
 * Works on the player's own value: names stage records, counts the day's entries against a limit
 * and takes energy. The check for entries only reads the count; whoever holds the reference from
 * entersToday can raise it.
 */
#include "testing/server/rules/StageRules.h"

#include "stages/MainRoad.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"
#include "testing/server/rules/today.h"

namespace Orvanta {

namespace {

constexpr char kHardMark[] = "_Hard";
constexpr int kEntersPerDay = 5;
constexpr int kStoryEntersPerDay = 10;

}  // namespace

std::string recordIdOf(const std::string& stageName, bool isHard) {
    return isHard ? stageName + kHardMark : stageName;
}

bool isHardRecord(const std::string& recordId) {
    return recordId.ends_with(kHardMark);
}

int starsIn(const Value& player, const std::string& recordId) {
    // -1 keeps a stage without a win apart from a record that holds 0.
    const Value& stars = memberOf(memberOf(memberOf(player, "recordInfos"), recordId), "passLevel");
    return stars.isNone() ? -1 : stars.asInt();
}

Value& entersToday(Value& player, const std::string& stageType, const std::string& stageName) {
    // The first look on another day replaces the whole map, so the counts of all stage types fall
    // together.
    if (player["enters"]["day"].asInt() != today()) player["enters"] = ValueMap{{"day", today()}};
    return player["enters"][stageType + " " + stageOfRecordId(stageName)];
}

int entersPerDay(Value& player, const std::string& stageType) {
    if (stageType == "history") return kStoryEntersPerDay;
    if (stageType != "hard") return kEntersPerDay;
    return ServerTables::findVip(player["vipLev"].asInt())["JYEnterTimes"].asInt();
}

void refuseWithoutEnters(Value& player, const std::string& stageType, const std::string& stageName,
                         int times) {
    if (stageType != "hard" && stageType != "coin" && stageType != "history") return;
    // With a limit of 5 and 3 entries used, 2 more pass and 3 throw.
    if (times > entersPerDay(player, stageType) - entersToday(player, stageType, stageName).asInt())
        throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
}

int energyCostOf(const std::string& recordId) {
    return ServerTables::findStage(recordId)["spExpend"].asInt();
}

int payEnergy(Value& player, int cost) {
    // Points that have come back by now must count before the cost is taken.
    refreshEnergy(player);
    pay(player["energy"], cost, ReturnCodes::RET_NOT_ENOUGH_COST);
    return refreshEnergy(player);
}

void grantMerged(ServerCall& call, const std::string& rewards) {
    Value gains = call.reply["merge_rewards"];
    // `grant` writes into the reply, so the earlier gains stand in for it meanwhile, and the
    // totals stay untouched.
    std::swap(call.reply, gains);
    grant(call, rewards);
    std::swap(call.reply, gains);
    call.reply["merge_rewards"] = gains;
}

}  // namespace Orvanta
