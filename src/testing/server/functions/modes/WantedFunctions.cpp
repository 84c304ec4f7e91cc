// Wanted missions: each brings its own stage, and pays once a day, for it costs no energy.
#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/today.h"

namespace Orvanta {
namespace {

constexpr char kMissionsFile[] = "stand-in/tables/wanted.json";
// Kept apart for every mission, as the path ends where pass() puts the mission's id.
const KeptTime kRest("wantedEndTimes/*", KeptTime::kDay);

// 0 while it is open.
int endTimeOf(ServerCall& call, const std::string& id) {
    const int end = call.player()["wantedEndTimes"][id].asInt();
    return end > now() ? end : 0;
}

// The result has a single entry, keyed by the bare name without folder and ending.
ValueMap readFile(const std::string& name) {
    return {{name, FileUtils::instance().readFile("stand-in/wanted/" + name + ".xml")}};
}

void tellMissions(ServerCall& call) {
    const Value& missions = ServerTables::readJson(kMissionsFile);
    // Each row is copied, for the end time and the stage belong to this reply and not to the
    // table.
    for (Value mission : missions.asList()) {
        const std::string id = mission["id"].asString(), stage = mission["stage"].asString();
        mission["endTime"] = endTimeOf(call, id);
        mission["stageData"] = readFile(stage);
        mission["mapLogicData"] = readFile(stage + "_band");
        call.reply["wantedDataMap"][id] = mission;
    }
}

// Entering and passing both go through here, so a mission is checked again when it is passed. An
// unknown id is refused before its row is asked for a level.
Value findOpenMission(ServerCall& call) {
    const std::string id = call.request["wantedId"].asString();
    Value mission = ServerTables::findRow(kMissionsFile, "id", id);
    if (mission.isNone() || call.player()["vipLev"].asInt() < mission["vipLv"].asInt())
        throw Refusal{ReturnCodes::RET_NOT_OK};
    if (endTimeOf(call, id) > 0) throw Refusal{StandInCodes::kTooEarly};
    return mission;
}

void pass(ServerCall& call) {
    Value mission = findOpenMission(call);
    Value& player = call.player();
    const std::string id = mission["id"].asString();
    const int end = startOfNextDay();
    // From here on findOpenMission() refuses the same mission until the next day begins.
    player["wantedEndTimes"][id] = end;
    // The report numbers its pieces, so they come first.
    takeGains(player, call.request);
    grant(call, mission["rewardId"].asString());
    // This replaces the whole reply, so the purses must come after it. With 500 gold by now and
    // 450 in the request, the reply says 50.
    call.reply = ValueMap{{"wantedData", ValueMap{{"wantedId", id}, {"endTime", end}}}};
    // The game adds what it has picked up after it has read the totals.
    for (const char* purse : {"gold", "copper"})
        call.reply[purse] = player[purse].asInt() - call.request[purse].asInt();
    add(player["energy"], call.request["dropEnergy"].asInt());
    takeProgress(player, call.request);
}

const ServerFunctions kFunctions{
    {"getWantedDataMap", tellMissions},
    {"enterWantedStage", [](ServerCall& call) { findOpenMission(call); }},
    {"passWantedStage", pass},
};

}  // namespace

}  // namespace Orvanta
