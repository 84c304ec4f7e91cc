// Battles: the way in, the report of how they went, and their prizes.
#include <algorithm>

#include "stages/MainRoad.h"
#include "stages/StageMode.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"
#include "testing/server/rules/StageRules.h"

namespace Orvanta {
namespace {

const DailyCounter kHardResets("curJYStageResetTimes", "maxJYStageResetTimes", "JYResetTimes");
const DailyCounter kCoinResets("curCoinStageResetTimes", "maxCoinStageResetTimes", "CoinStageResetTimes");

// Tells the enters of one stage and also both reset counters. resetEnters ends with it, so that
// the game gets the new numbers in the same reply.
void tellEnters(ServerCall& call) {
    const std::string stageType = call.request["stageTypeId"].asString();
    call.reply["curTimes"] =
        entersToday(call.player(), stageType, call.request["stageName"].asString()).asInt();
    call.reply["maxTimes"] = entersPerDay(call.player(), stageType);
    kHardResets.tell(call);
    kCoinResets.tell(call);
}

void resetEnters(ServerCall& call) {
    Value& player = call.player();
    const std::string stageType = call.request["stageTypeId"].asString();
    // Every type but "coin" shares the counter of the hard stages.
    const DailyCounter& resets = stageType == "coin" ? kCoinResets : kHardResets;
    if (resets.getLeft(call) <= 0) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // Both kinds of reset take their price from the same column of the player's VIP row. The reset
    // is counted after the payment, so a refused payment doesn't use one up.
    pay(player["gold"], ServerTables::findVip(player["vipLev"].asInt())["CoinStageResetCost"].asInt(),
        ReturnCodes::RET_DATA_ERROR);
    resets.count(call);
    entersToday(player, stageType, call.request["stageName"].asString()) = 0;
    tellEnters(call);
}

// The energy is read after payEnergy has changed it, so the reply holds what is left.
void takeEnergy(ServerCall& call, int cost) {
    call.reply["leftTime"] = payEnergy(call.player(), cost);
    call.reply["energy"] = call.player()["energy"];
}

// Only normal, hard and coin stages are looked up in the table; a name of any other type is let
// through.
void refuseUnknownStage(ServerCall& call) {
    const std::string type = call.request["stageType"].asString();
    const bool isOfChapter = type == "normal" || type == "hard" || type == "coin";
    if (isOfChapter && ServerTables::findStage(call.request["stageName"].asString()).isNone())
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
}

void enterStage(ServerCall& call) {
    Value& player = call.player();
    // Both refusals come before any change, so a player who is turned away keeps the energy, the
    // lineup and the stage entered before.
    refuseUnknownStage(call);
    refuseWithoutEnters(player, call.request["stageType"].asString(), call.request["stageName"].asString(),
                        1);
    const int cost = energyCostOf(call.request["stageName"].asString());
    // Rules of the stage type, found by a name such as "entering coin", run before the energy is
    // taken and can still stop the entry by throwing.
    if (const auto rules = ServerFunctions::find("entering " + call.request["stageType"].asString()))
        rules(call);
    // The division drops the remainder, so a cost of 5 becomes 2 while the activity runs.
    takeEnergy(call, findRunningActivity(player, ActivityType::HalfEnergyCost) ? cost / 2 : cost);
    takeLineup(player, call.request);
    player["curItemId"] = call.request["itemId"];
    // wonRecordId needs this later to find the difficulty of a coin stage.
    player["enteredStage"] = call.request["stageName"];
    // Counts only for stages that have a record. A stage without one gets it at its first win,
    // where rememberWin sets the count to at least 1.
    if (const std::string id = call.request["stageName"].asString();
        player["recordInfos"].asMap().contains(id))
        add(player["recordInfos"][id]["enterCount"], 1);
}

// The report of a coin stage doesn't name the difficulty; its entry has.
std::string wonRecordId(ServerCall& call) {
    const std::string reported = call.request["stageName"].asString();
    const std::string entered = call.player()["enteredStage"].asString();
    // The entered name is used only if it belongs to the reported stage. If another stage was
    // entered since, or the type isn't "coin", the report stands.
    return call.request["stageType"].asString() == "coin" && stageOfRecordId(entered) == reported ? entered
                                                                                                  : reported;
}

void unlock(Value& stages, const std::string& stageName) {
    // A record that exists is left alone; a new one would wipe out its stars and its count.
    if (stageName.empty() || stages.asMap().contains(stageName)) return;
    // A "passLevel" of -1 marks a stage that is open but not won; rememberWin raises it to the
    // stars reported.
    stages[stageName] =
        ValueMap{{"stageName", stageName}, {"enterCount", 0}, {"passLevel", -1}, {"eventId", -1}};
}

// Opens what follows the stage. Returns whether that is a new chapter.
bool openRoad(Value& player, const std::string& recordId) {
    // The difficulty carries over: a win on hard opens only hard stages, and each difficulty keeps
    // its own furthest chapter.
    const bool isHard = isHardRecord(recordId);
    const ServerTables::StagePlace place = ServerTables::findPlace(stageOfRecordId(recordId));
    for (const std::string& next : place.next) unlock(player["recordInfos"], recordIdOf(next, isHard));

    Value& reached = player[isHard ? "maxHardSectionIdx" : "maxSectionIdx"];
    // A chapter opens only from the main road, by a stage that nothing follows, and not from a
    // chapter behind the furthest one. With 4 reached, the end of chapter 2 opens nothing more,
    // while the end of chapter 4 opens chapter 5.
    if (!place.isMainRoad || !place.next.empty() || place.section < reached.asInt()) return false;
    const ServerTables::Chapter following = ServerTables::findChapter(place.section + 1);
    // After the last chapter the furthest one stays as it is, so it never points to a chapter
    // without stages.
    if (following.stages.empty()) return false;
    reached = place.section + 1;
    unlock(player["recordInfos"], recordIdOf(following.stages.front(), isHard));
    return true;
}

// The record is made first if it is missing, so the lines after it find all its fields. Stars and
// the furthest stage only rise: a win with 1 star after one with 3 leaves 3.
void rememberWin(ServerCall& call, const std::string& recordId) {
    Value& player = call.player();
    unlock(player["recordInfos"], recordId);
    Value& stage = player["recordInfos"][recordId];
    stage["enterCount"] = std::max(stage["enterCount"].asInt(), 1);
    stage["passLevel"] = std::max(stage["passLevel"].asInt(), call.request["stars"].asInt());
    if (ServerTables::findPlace(recordId).isMainRoad)
        player["maxStageIdx"] = std::max(player["maxStageIdx"].asInt(), numberOfStage(recordId));
    call.reply["isUnlockSection"] = openRoad(player, recordId);
}

// The reports tell how many treasures the player has ever found, but not which.
void rememberTreasures(Value& player, const std::string& recordId, int found) {
    Value& stage = player["recordInfos"][recordId];
    // Since only the number is known, the first treasures in table order that the player lacks are
    // taken as found. If the table lists 11, 12 and 13, 11 is known and one was found, 12 is
    // added. A number of 0 or less adds nothing.
    ValueList known = stage["getTreasures"].asList();
    for (const std::string& treasure : ServerTables::findTreasures(recordId)) {
        const Value id = std::atoi(treasure.c_str());
        if (found <= 0 || std::ranges::count(known, id) > 0) continue;
        known.push_back(id);
        --found;
    }
    stage["getTreasures"] = known;
}

bool remembersVictory(const std::string& recordId, const std::string& stageType) {
    const bool hasScript = !ServerTables::findStage(recordId)["stageScriptFile"].asString().empty();
    return modeReportedAs(stageType).remembersVictory(hasScript);
}

// A win that isn't remembered is a first one each time, but for those of the trial of experience.
int teamExpOf(const Value& player, const std::string& recordId, const std::string& stageType) {
    // A remembered stage with 0 stars still counts as not won, so its next win pays the first-win
    // experience again.
    const bool isFirstWin = modeReportedAs(stageType).prize != StageMode::Prize::experience &&
                            (!remembersVictory(recordId, stageType) || starsIn(player, recordId) < 1);
    return ServerTables::findStage(recordId)[isFirstWin ? "firstTeamExp" : "teamExp"].asInt();
}

void tellWealth(ServerCall& call) {
    for (const char* key : {"gold", "copper", "energy", "teamLevel", "teamExp"})
        call.reply[key] = call.player()[key];
    // The game forgets the tickets that a reply doesn't name.
    call.reply["ticketNum"] = memberOf(call.player()["materialMap"], "ChallengeTicket").asInt();
}

// The game adds them after it has read the reply, which therefore doesn't count them.
void storeCompleteRewards(ServerCall& call, const std::string& recordId) {
    // The reply is put back as it was, so whatever grant writes there about these rewards is
    // dropped while the player keeps them.
    const Value reply = call.reply;
    for (const std::string& rewards : ServerTables::findCompleteRewards(recordId)) grant(call, rewards);
    call.reply = reply;
}

void winStage(ServerCall& call) {
    Value& player = call.player();
    const std::string recordId = wonRecordId(call);
    const std::string stageType = call.request["stageType"].asString();
    takeGains(player, call.request);
    // Read before takeProgress brings the total up to date; the difference afterwards is what this
    // battle found. A total of 7 before and 9 after means two new treasures.
    const int treasures = player["statistics_findTreasureTimes"].asInt();
    takeProgress(player, call.request);
    // Must come before rememberWin, which stores the stars: after it, a first win would already
    // look like a repeated one and pay the ordinary experience.
    addTeamExp(call, teamExpOf(player, recordId, stageType));
    if (remembersVictory(recordId, stageType)) {
        rememberWin(call, recordId);
        rememberTreasures(player, recordId, player["statistics_findTreasureTimes"].asInt() - treasures);
    }
    add(player["talent"]["points"], call.request["talent_incPt"].asInt());
    Value& enters = entersToday(player, stageType, recordId);
    add(enters, 1);
    call.reply["tp"] = stageType;
    call.reply["curTimes"] = enters;
    // Runs after the win and the enter are recorded, so the rules of the type can build on them,
    // and before the wealth is told, so the reply includes what they change.
    if (const auto rules = ServerFunctions::find("won " + stageType)) rules(call);
    tellWealth(call);
    tellAllProperties(call);
    // The game adds this itself, too.
    add(player["energy"], call.request["dropEnergy"].asInt());
    // Those of a raid are among the gains that the game has reported.
    if (!stageType.ends_with("Raid")) storeCompleteRewards(call, recordId);
}

// Takes over only the progress: a defeat brings no gains or team experience and doesn't count
// towards the day's enters.
void loseStage(ServerCall& call) {
    takeProgress(call.player(), call.request);
}

// All that the win brings stays in its report; the game wants to show the power before.
void foretellWin(ServerCall& call) {
    // The win is applied to the player so that the properties can be worked out, and then undone
    // by putting this back; only the reply keeps the result. The stars aren't touched, so the
    // experience foretold is the same that winStage gives.
    const Value stored = call.player();
    takeGains(call.player(), call.request);
    addTeamExp(call, teamExpOf(call.player(), wonRecordId(call), call.request["stageType"].asString()));
    tellAllProperties(call);
    call.player() = stored;
}

void sweepStage(ServerCall& call) {
    const int times = call.request["sweepTimes"].asInt();
    pay(call.player()["itemMap"]["Consumables_sweep"], times, ReturnCodes::RET_NOT_ENOUGH_ITEM);
    takeEnergy(call, energyCostOf(call.request["stageName"].asString()) * times);
    // The game reports what it drew, each reward with its count: a count of 3 grants that reward
    // three times. The copper is added once as reported, not multiplied by the sweeps.
    for (const auto& [reward, count] : call.request["rewardIds"].asMap()) {
        for (int i = 0; i < count.asInt(); ++i) grant(call, reward);
    }
    add(call.player()["copper"], call.request["copper"].asInt());
}

// The handlers are local to this file, so others reach them only through these names. Two of the
// names lead to winStage, and "stage/successPre" is the preview that leaves the player unchanged.
const ServerFunctions kFunctions{
    {"getCurStageEnterTimes", tellEnters},
    {"resetCurStageEnterTimes", resetEnters},
    {"stage/enter", enterStage},
    {"stage/successPre", foretellWin},
    {"stage/success", winStage},
    {"stageSuccess", winStage},
    {"stage/fail", loseStage},
    {"sweepStage", sweepStage},
};

}  // namespace
}  // namespace Orvanta
