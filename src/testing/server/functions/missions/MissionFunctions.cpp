// Achievements, and the day's missions with their chests. Both are made from the packaged tables.
#include "testing/server/ServerFunctions.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

// Joins the packaged mission tables with what the player's record holds, and pays out what is
// complete there. Telling the record fills achMap and dayMissionMap with whole rows, from which
// the claims then read conditions and rewards. Day missions earn vitality, and vitality opens the
// chests. The day's part is dropped when its stored end has passed, a check made on telling, not
// on claiming.
constexpr int kMostVitality = 100;
constexpr char kChestsFile[] = "data/mission/dayMissionChest.json";

// The game reads a mission over the one that it has, so a fresh one says that nothing is done.
ValueMap makeMissions(const std::string& file, const char* key) {
    ValueMap missions;
    for (Value& mission : readRows(file)) {
        // The defaults go over the table's row, so progress fields in the file have no effect.
        merge(mission,
              ValueMap{{"processCount", 0}, {"percent", 0}, {"isComplete", false}, {"isClaimed", false}});
        missions[mission[key].asString()] = mission;
    }
    return missions;
}

const KeptTime kDayEnd("daymission_fresh_time", KeptTime::kDay);

// A prepared record names only what differs from the table.
void completeFromTable(Value& stored, const ValueMap& table) {
    // Each row is taken as a copy, then the stored fields go over it. As the whole result is
    // stored, later changes to the table don't reach fields that a player already has.
    for (auto [key, mission] : table) {
        merge(mission, stored[key]);
        stored[key] = mission;
    }
}

void tellDay(ServerCall& call) {
    Value& player = call.player();
    Value& end = player["daymission_fresh_time"];
    // A record without an end keeps its day's data, so a prepared one isn't wiped at its first
    // telling. This test has to come before the end is renewed below.
    if (!end.isNone() && end.asInt() <= serverTime())
        for (const char* key : {"dayMissionMap", "daymission_vitality", "daymission_chestClaimed"})
            player[key] = Value();
    if (end.asInt() <= serverTime()) end = startOfNextDay();

    completeFromTable(player["dayMissionMap"], makeMissions("data/mission/dayMission.json", "id"));
    player["daymission_vitality"] = player["daymission_vitality"].asInt();
    ValueList claims = player["daymission_chestClaimed"].asList();
    // Pads the flags with false, one for each chest in the file. They go by position, so
    // reordering the file would move claims to other chests.
    claims.resize(readRows(kChestsFile).size(), false);
    player["daymission_chestClaimed"] = claims;
    for (const char* key :
         {"dayMissionMap", "daymission_vitality", "daymission_chestClaimed", "daymission_fresh_time"})
        call.reply[key] = player[key];
}

void completeRecord(ServerCall& call) {
    Value& player = call.player();
    completeFromTable(player["achMap"], makeMissions("data/mission/achievement.json", "type"));
    call.reply["achMap"] = player["achMap"];
    call.reply["achPoint"] = player["achPoint"].asInt();
    tellDay(call);
}

// Both refusals come before the grant, so a mission that isn't complete or was claimed before pays
// nothing. isComplete is read from the player's record, never worked out here.
Value claim(ServerCall& call, Value& mission) {
    if (!mission["isComplete"].asBool()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    claimOnce(mission["isClaimed"]);
    grant(call, mission["reward"].asString());
    return mission;
}

void claimAchievement(ServerCall& call) {
    Value& achievement = call.player()["achMap"][call.request["type"].asString()];
    // The game asks until it hears a yes, also when only the first answer was lost.
    if (achievement["isClaimed"].asBool()) return;
    claim(call, achievement);
    add(call.player()["achPoint"], achievement["AchievementPoint"].asInt());
}

void claimDayMission(ServerCall& call) {
    Value mission = claim(call, call.player()["dayMissionMap"][call.request["id"].asString()]);
    Value& vitality = call.player()["daymission_vitality"];
    // Capped at the top: 95 and a mission worth 10 make 100.
    vitality = std::min(vitality.asInt() + mission["vitality"].asInt(), kMostVitality);
}

void claimChest(ServerCall& call) {
    Value& player = call.player();
    ValueList chests = readRows(kChestsFile);
    const int index = call.request["index"].asInt();
    if (index < 0 || index >= std::ssize(chests)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // Vitality is compared and not spent, so one total can open several chests.
    if (player["daymission_vitality"].asInt() < chests[index]["active"].asInt())
        throw Refusal{StandInCodes::kTooEarly};
    // The flags are changed in a copy of the list, which must be written back or the claim would
    // be forgotten.
    ValueList claims = player["daymission_chestClaimed"].asList();
    claims.resize(chests.size(), false);
    claimOnce(claims[index]);
    player["daymission_chestClaimed"] = claims;
    grant(call, chests[index]["rewards"].asString());
}

const ServerFunctions kFunctions{
    {"record missions", completeRecord}, {"refreshDayMission", tellDay},
    {"getAchReward", claimAchievement},  {"getAchRewardForDM", claimDayMission},
    {"claimChestForDM", claimChest},
};

}  // namespace
}  // namespace Orvanta
