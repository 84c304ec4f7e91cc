// Fights with teammates: the team raid, and the other players who offer their help in the chapters.

#include "testing/Townsfolk.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

constexpr std::size_t kAssistants = 3;
constexpr char kTicket[] = "ChallengeTicket";

// The game takes this limit for that of the hard stages, too.
const DailyCounter kEnters("teamRaidEnterTimes", "maxTeamRaidTimes", "JYEnterTimes");

int countTickets(ServerCall& call) {
    return memberOf(call.player()["materialMap"], kTicket).asInt();
}

// The game forgets the kind with the last one.
void useTicket(ServerCall& call) {
    Value& materials = call.player()["materialMap"];
    add(materials[kTicket], -1);
    if (countTickets(call) == 0) eraseMember(materials, kTicket);
}

// A ticket admits when the day's entries are used up.
bool isAdmitted(ServerCall& call) {
    return kEnters.getLeft(call) > 0 || countTickets(call) > 0;
}

// The game asks for no ticket at the raid's gate: who has one finds the day's last entry still free.
int countUsedEntries(ServerCall& call) {
    const int left = kEnters.getLeft(call);
    return kEnters.getCount(call) + (left <= 0 && isAdmitted(call) ? left - 1 : 0);
}

void refuseWithoutEntry(ServerCall& call) {
    if (!isAdmitted(call)) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
}

void countWin(ServerCall& call) {
    if (kEnters.getLeft(call) <= 0 && isAdmitted(call))
        useTicket(call);
    else
        kEnters.count(call);
    call.reply["curTimes"] = countUsedEntries(call);
}

void tellEnters(ServerCall& call) {
    kEnters.tellAs(call, "curTimes", "maxTimes");
    call.reply["curTimes"] = countUsedEntries(call);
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
    if (!isAdmitted(call)) throw Refusal{ReturnCodes::RET_NO_MATCH_PLAYER};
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
    {"record teamRaid", [](ServerCall& call) { call.reply["teamRaidEnterTimes"] = countUsedEntries(call); }},
    {"getCurTeamRaidEnterTimes", tellEnters},
    {"entering teamRaid", refuseWithoutEntry},
    {"getRaidTeammateData", matchTeammate},
    {"won teamRaid", countWin},
};

}  // namespace

}  // namespace Orvanta
