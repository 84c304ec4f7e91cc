// Fights with teammates: the team raid, and the other players who offer their help in the chapters.

#include "testing/Townsfolk.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/DailyCounter.h"

namespace Orvanta {

namespace {

constexpr std::size_t kAssistants = 3;

// The game takes this limit for that of the hard stages, too.
const DailyCounter kEnters("teamRaidEnterTimes", "maxTeamRaidTimes", "JYEnterTimes");

void countWin(ServerCall& call) {
    kEnters.count(call);
    call.reply["curTimes"] = kEnters.getCount(call);
}

ValueMap describeTeammate(Value& other) {
    Value leader = other["characterEntMap"][other["firstRoleId"].asString()];
    ValueMap worn;
    for (const auto& [slot, id] : leader["equipMap"].asMap())
        worn[id.asString()] = other["equipMap"][id.asString()];
    return {{"tmName", other["recordName"]},
            {"tmRecordId", other["record_id"]},
            {"tmCharData", leader},
            {"tmEquipDataMap", worn}};
}

// The play-test driver enters a raid with this alone, so the day's limit is kept here, too.
void matchTeammate(ServerCall& call) {
    if (kEnters.getLeft(call) <= 0) throw Refusal{ReturnCodes::RET_NO_MATCH_PLAYER};
    call.reply = describeTeammate(call.playerOf(kTownsfolk.front().account));
}

void tellAssistants(ServerCall& call) {
    ValueList assistants;
    for (std::size_t i = 0; i < kAssistants; ++i)
        assistants.push_back(describeTeammate(call.playerOf(kTownsfolk[i].account)));
    call.reply["assistant"]["stage"] = assistants;
}

const ServerFunctions kFunctions{
    {"record assistants", tellAssistants},
    {"getCurTeamRaidEnterTimes", [](ServerCall& call) { kEnters.tellAs(call, "curTimes", "maxTimes"); }},
    {"entering teamRaid", [](ServerCall& call) { kEnters.refuseAtLimit(call); }},
    {"getRaidTeammateData", matchTeammate},
    {"won teamRaid", countWin},
};

}  // namespace

}  // namespace Orvanta
