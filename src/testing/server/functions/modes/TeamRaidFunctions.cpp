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

void tellAssistants(ServerCall& call) {
    ValueList assistants;
    for (std::size_t i = 0; i < kAssistants; ++i) {
        Value& other = call.playerOf(kTownsfolk[i].account);
        Value leader = other["characterEntMap"][other["firstRoleId"].asString()];
        ValueMap worn;
        for (const auto& [slot, id] : leader["equipMap"].asMap())
            worn[id.asString()] = other["equipMap"][id.asString()];
        assistants.push_back(ValueMap{{"tmName", other["recordName"]},
                                      {"tmRecordId", other["record_id"]},
                                      {"tmCharData", leader},
                                      {"tmEquipDataMap", worn}});
    }
    call.reply["assistant"]["stage"] = assistants;
}

const ServerFunctions kFunctions{
    {"record assistants", tellAssistants},
    {"entering teamRaid", [](ServerCall& call) { kEnters.refuseAtLimit(call); }},
    {"won teamRaid", countWin},
};

}  // namespace

}  // namespace Orvanta
