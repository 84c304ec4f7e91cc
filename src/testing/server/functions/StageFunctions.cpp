// Battles: the way in, the report of how they went, and their prizes.
#include <algorithm>

#include "engine/base/Clock.h"
#include "testing/server/PlayerRules.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"

namespace Orvanta {
namespace {

// Ends the name of a stage's hard form. The stage tables are asked without it, while the player's
// records keep it.
constexpr char kHardMark[] = "_Hard";
constexpr int kEntersPerDay = 5;

std::string withoutMark(const std::string& stageName) {
    // "river3_Hard" becomes "river3"; a name without the mark comes back whole.
    return stageName.substr(0, stageName.find(kHardMark));
}

// How often the player has entered today; the count belongs to the record.
Value& entersToday(Value& player, const std::string& stageType, const std::string& stageName) {
    constexpr int kDay = 24 * 60 * 60;
    const int today = static_cast<int>(now()) / kDay;
    // Days are counted in whole spans of 86400 seconds. On a new day the entire map is replaced,
    // which drops the counts of all stages at once, so no task has to clear them at midnight.
    if (player["enters"]["day"].asInt() != today) player["enters"] = ValueMap{{"day", today}};
    // The mark is cut off, so within one stage type the normal and the hard form share a count.
    // Callers change the count through this reference.
    return player["enters"][stageType + " " + withoutMark(stageName)];
}

void tellEnters(ServerCall& call) {
    call.reply["curTimes"] = entersToday(call.player(), call.request["stageTypeId"].asString(),
                                         call.request["stageName"].asString())
                                 .asInt();
    call.reply["maxTimes"] = kEntersPerDay;
}

void resetEnters(ServerCall& call) {
    entersToday(call.player(), call.request["stageTypeId"].asString(), call.request["stageName"].asString()) =
        0;
    tellEnters(call);
}

// Takes the energy for so many entries at once: at 6 each, five sweeps need 30, and with less the
// whole call is refused. The hard form costs as much as the normal one, since its price is looked
// up without the mark.
void payEnergy(ServerCall& call, const std::string& stageName, int times) {
    Value& player = call.player();
    // Brings the energy up to date first, so that the payment is measured against what the player
    // has now.
    refreshEnergy(player);
    Value stage = ServerTables::findStage(withoutMark(stageName));
    pay(player["energy"], stage["spExpend"].asInt() * times, ReturnCodes::RET_NOT_ENOUGH_COST);
    // Asked again because the payment has changed the energy since.
    call.reply["leftTime"] = refreshEnergy(player);
    call.reply["energy"] = player["energy"];
}

void enterStage(ServerCall& call) {
    Value& player = call.player();
    // Stands first, so that a player without enough energy keeps the former lineup and item.
    payEnergy(call, call.request["stageName"].asString(), 1);
    takeLineup(player, call.request);
    player["curItemId"] = call.request["itemId"];
}

void unlock(Value& stages, const std::string& stageName) {
    // A stage that is open already keeps its entry; otherwise another win of the stage before it
    // would wipe its count and stars.
    if (stageName.empty() || stages.asMap().contains(stageName)) return;
    stages[stageName] =
        ValueMap{{"stageName", stageName}, {"enterCount", 0}, {"passLevel", -1}, {"eventId", -1}};
}

// Opens what follows the stage. Returns whether that is a new chapter.
bool openRoad(Value& player, const std::string& stageName) {
    // The mark comes off for the table and goes back on for the record, so a hard win opens hard
    // stages only.
    const bool isHard = stageName.ends_with(kHardMark);
    const std::string mark = isHard ? kHardMark : "";
    const ServerTables::StagePlace place = ServerTables::findPlace(withoutMark(stageName));
    if (!place.next.empty()) {
        unlock(player["recordInfos"], place.next + mark);
        return false;
    }
    // Normal and hard chapters are counted apart, so progress in one doesn't open the other.
    Value& reached = player[isHard ? "maxHardSectionIdx" : "maxSectionIdx"];
    if (place.nextSection.empty() || place.section < reached.asInt()) return false;
    // The index never falls: a win at the end of section 2 makes it 3, and repeating that win
    // stops at the check above, since 2 is less than 3.
    reached = place.section + 1;
    unlock(player["recordInfos"], place.nextSection + mark);
    return true;
}

void rememberWin(ServerCall& call, const std::string& stageName) {
    Value& player = call.player();
    // Makes sure of an entry with its defaults, even for a stage that nothing had opened.
    unlock(player["recordInfos"], stageName);
    Value& stage = player["recordInfos"][stageName];
    add(stage["enterCount"], 1);
    // The best result stays: three stars followed by one remain three. As the entry begins at -1,
    // a first win with no stars still raises it to 0.
    stage["passLevel"] = std::max(stage["passLevel"].asInt(), call.request["stars"].asInt());
    const std::size_t number = stageName.find_first_of("0123456789");
    if (call.request["stageType"].asString() == "normal" && number != std::string::npos) {
        Value& highest = player["maxStageIdx"];
        // The number is what stands at the first digit of the name: "river12_Hard" gives 12. Names
        // without a digit and other stage types leave the highest stage alone.
        highest = std::max(highest.asInt(), std::atoi(stageName.c_str() + number));
    }
    call.reply["isUnlockSection"] = openRoad(player, stageName);
}

void tellWealth(ServerCall& call) {
    for (const char* key : {"gold", "copper", "energy", "teamLevel", "teamExp"})
        call.reply[key] = call.player()[key];
    // The game forgets the tickets that a reply doesn't name.
    call.reply["ticketNum"] = call.player()["materialMap"]["ChallengeTicket"].asInt();
}

// Books a reported win: first what the player brings back, then the stage's record, the team's
// experience and the day's count, then the rules of the stage type. The reply's totals come last.
void winStage(ServerCall& call) {
    Value& player = call.player();
    const std::string stageName = call.request["stageName"].asString();
    const std::string stageType = call.request["stageType"].asString();
    takeGains(player, call.request);
    takeProgress(player, call.request);
    rememberWin(call, stageName);
    addTeamExp(player, ServerTables::findStage(withoutMark(stageName))["teamExp"].asInt());
    Value& enters = entersToday(player, stageType, stageName);
    add(enters, 1);
    call.reply["tp"] = stageType;
    call.reply["curTimes"] = enters;
    // The rules run before tellWealth and tellProperties, so whatever they grant is already in the
    // totals and the characters' properties.
    if (const auto rules = ServerFunctions::find("won " + stageType)) rules(call);
    tellWealth(call);
    for (const auto& [id, character] : player["characterEntMap"].asMap()) tellProperties(call, id);
}

// Books the progress alone; the energy paid at the entrance isn't given back.
void loseStage(ServerCall& call) {
    takeProgress(call.player(), call.request);
}

// The entities stay in the report of the win; the game wants to show their power before.
void foretellWin(ServerCall& call) {
    // A full copy, since takeGains changes the record itself. The properties are worked out as if
    // the gains were booked, then the copy goes back; without that, the report of the win would
    // book them a second time.
    const Value stored = call.player();
    takeGains(call.player(), call.request);
    for (const auto& [id, character] : call.request["characterEntMap"].asMap()) tellProperties(call, id);
    call.player() = stored;
}

void sweepStage(ServerCall& call) {
    const int times = call.request["sweepTimes"].asInt();
    // Each sweep costs one of these items besides the energy, and both are paid before any reward
    // is granted.
    pay(call.player()["itemMap"]["Consumables_sweep"], times, ReturnCodes::RET_NOT_ENOUGH_ITEM);
    payEnergy(call, call.request["stageName"].asString(), times);
    for (const auto& [reward, count] : call.request["rewardIds"].asMap()) {
        // The count says how often a reward is granted, so a reward with 3 is granted in three
        // separate calls.
        for (int i = 0; i < count.asInt(); ++i) grant(call, reward);
    }
    add(call.player()["copper"], call.request["copper"].asInt());
}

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
