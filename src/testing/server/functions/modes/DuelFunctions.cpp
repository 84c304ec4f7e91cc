// The boss duel: a ladder on which hit points that were lost stay lost, until it is reset.

#include "server/transport/ReturnCodes.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

// Keeps a player's ladder in duelData: the stages with their bosses, the characters' wounds and
// the current level. The ladder is built at the first telling or by a reset, and entering, losing
// and winning all work on the stage of the current level. Reported wounds are stored first, then
// enrolCharacters completes the record that goes into the reply.
constexpr int kUnhurt = -1;

const DailyCounter kResets("duelResets", "maxDuelResets", 2);

// Drops the wounds of bosses and characters and returns to level 1. The duel coins and the chosen
// character stay, as they aren't touched here.
void buildLadder(Value& player) {
    Value& duel = player["duelData"];
    ValueMap stages;
    const Value& table = ServerTables::readJson("stand-in/tables/duelLadder.json");
    for (Value stage : table.asList()) stages[stage["duelLevel"].asString()] = stage;
    duel["pveDuelStageDataMap"] = stages;
    duel["pveDuelCharDataMap"] = ValueMap();
    duel["curDuelLevel"] = 1;
}

// Those who were recruited since come unhurt.
Value& enrolCharacters(ServerCall& call) {
    Value& player = call.player();
    Value& duel = player["duelData"];
    for (const auto& [id, character] : player["characterEntMap"].asMap()) {
        Value& duelist = duel["pveDuelCharDataMap"][id];
        // Known duelists keep their wounds. A new one gets leftHp -1, which marks full health
        // without naming a number and differs from 0.
        if (duelist.isNone())
            duelist = ValueMap{{"charInstanceId", std::atoi(id.c_str())}, {"leftHp", kUnhurt}, {"leftSp", 0}};
    }
    if (duel["curDuelCharInstanceId"].isNone()) duel["curDuelCharInstanceId"] = player["firstRoleId"];
    duel["curPveDuelResetTimes"] = kResets.getLeft(call);
    return duel;
}

void tellDuel(ServerCall& call) {
    // A level below 1 means that no ladder has been built yet.
    if (call.player()["duelData"]["curDuelLevel"].asInt() < 1) buildLadder(call.player());
    call.reply["duelData"] = enrolCharacters(call);
}

Value& findCurrentStage(ServerCall& call) {
    Value& duel = call.player()["duelData"];
    Value& stage = duel["pveDuelStageDataMap"][duel["curDuelLevel"].asString()];
    if (stage["bossDataList"].asList().empty()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // The last boss of the list decides. No bossLeftHp means that he hasn't been fought, while 0
    // means beaten; the latter is met at the top level, which stays current after its win.
    Value boss = stage["bossDataList"].asList().back();
    if (!boss["bossLeftHp"].isNone() && boss["bossLeftHp"].asInt() == 0)
        throw Refusal{StandInCodes::kClaimedAlready};
    return stage;
}

void enterDuel(ServerCall& call) {
    // Called for its refusals alone.
    findCurrentStage(call);
    const ValueList lineup = call.request["roleId"].asList();
    // Negative ids are empty places: a lineup of -1, 12, 7 is led by 12, and one with negative ids
    // alone is refused.
    const auto leader = std::ranges::find_if(lineup, [](const Value& id) { return id.asInt() >= 0; });
    if (leader == lineup.end()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    call.player()["duelData"]["curDuelCharInstanceId"] = *leader;
}

void keepWounds(ServerCall& call, Value& stage, int bossHp) {
    // The list is changed as a copy and written back; bosses before the last stay as they were.
    ValueList bosses = stage["bossDataList"].asList();
    bosses.back()["bossLeftHp"] = bossHp;
    bosses.back()["BossLevel"] = call.request["BossLevel"];
    stage["bossDataList"] = bosses;
    for (auto [id, character] : call.request["pveDuelCharDataMap"].asMap()) {
        // Reports and replies name the id differently.
        character["charInstanceId"] = character["id"];
        call.player()["duelData"]["pveDuelCharDataMap"][id] = character;
    }
}

void loseDuel(ServerCall& call) {
    // A boss who has won is never left for dead: his level could be neither fought nor passed.
    const int bossHp = call.request["BossLeftHp"].asInt();
    keepWounds(call, findCurrentStage(call), bossHp == 0 ? 1 : bossHp);
    call.reply = enrolCharacters(call);
}

// The game has paid itself, and goes one level up from the one that it is told.
void winDuel(ServerCall& call) {
    Value& stage = findCurrentStage(call);
    // Hit points of 0 mark the stage as beaten. The wounds go in before enrolCharacters, so the
    // reply carries them.
    keepWounds(call, stage, 0);
    grant(call, stage["rewardIds"].asString());
    add(call.player()["copper"], stage["getCopperCoin"].asInt());
    Value& duel = enrolCharacters(call);
    add(duel["pveDuelCoin"], stage["getDuelCoin"].asInt());
    add(call.player()["statistics_duelPassedTimes"], 1);
    call.reply = duel;
    // Comes after the reply, which has to show the level just won. On a ladder of 10 stages, level
    // 10 stays 10.
    if (duel["curDuelLevel"].asInt() < std::ssize(duel["pveDuelStageDataMap"].asMap()))
        add(duel["curDuelLevel"], 1);
}

void resetLadder(ServerCall& call) {
    // The limit is tested before anything changes, and the reset is counted before enrolCharacters
    // works out how many are left.
    kResets.refuseAtLimit(call);
    kResets.count(call);
    buildLadder(call.player());
    call.reply = enrolCharacters(call);
}

const ServerFunctions kFunctions{
    {"record duel", tellDuel},
    {"entering pveDuel", enterDuel},
    {"failDuel", loseDuel},
    {"successDuel", winDuel},
    {"resetDuel", resetLadder},
    {"getDuelResetTimes",
     [](ServerCall& call) { call.reply["curPveDuelResetTimes"] = kResets.getLeft(call); }},
};

}  // namespace

}  // namespace Orvanta
