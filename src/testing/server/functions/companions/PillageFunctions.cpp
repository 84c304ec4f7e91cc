// The first sight of the souls, and the fights for them against the townsfolk.

#include "testing/Townsfolk.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

// Runs the fights for souls against townsfolk and keeps the number of fights a player has left.
// open sets up the missing parts of the soul record, with a list of targets for each soul. A fight
// then takes two calls: beginFight checks the target and remembers the soul, and endFight settles
// that soul once, paying one fight, granting spoils for a win and choosing new targets. Both go
// through refreshPillage, which first adds the fights regained with time.
constexpr int kTargets = 3;
const KeptTime kCountedSince("soul/pillage/fresh_time");

int getVariable(const char* id) {
    return ServerTables::findRow("data/soul/soulVariable.json", "id", id)["value"].asInt();
}

// The townsfolk take turns.
ValueList chooseTargets(ServerCall& call) {
    ValueList targets;
    for (int place = 0; place < kTargets; ++place) {
        // The turn is kept in the player's record, so each choice goes on where the last one
        // ended, and the remainder wraps it round. With five townsfolk and a turn of 3, the next
        // places are 4, 0 and 1.
        add(call.player()["pillageTurn"], 1);
        const char* account =
            kTownsfolk[call.player()["pillageTurn"].asUnsigned() % kTownsfolk.size()].account;
        ValueMap other = describePlayer(call, account);
        targets.push_back(ValueMap{{"recordId", call.playerOf(account)["record_id"]},
                                   {"icon", other["icon"]},
                                   {"playerName", other["name"]},
                                   {"totalPower", other["power"]}});
    }
    return targets;
}

// Fills in only what is missing, so opening again keeps levels, fights and chosen targets. The
// player starts with the full number of fights.
void open(ServerCall& call) {
    Value& souls = call.player()["soul"];
    if (souls["summon"].isNone()) souls["summon"] = ValueMap{{"lights", 0}, {"rewards", ValueMap()}};
    if (souls["pillage"].isNone())
        souls["pillage"] = ValueMap{{"times", getVariable("fightNumber")}, {"fresh_time", serverTime()}};
    for (Value row : readRows("data/soul/soulUi.json")) {
        const std::string id = row["soul"].asString();
        if (Value& soul = souls["soul_info"][id]; soul.isNone())
            soul = ValueMap{{"level", 0}, {"advance_lv", 0}, {"saveCharInstanceId", -1}};
        if (Value& targets = souls["pillage"]["opp_map"][id]; targets.asList().empty())
            targets = chooseTargets(call);
    }
    call.reply = souls;
}

// They may have grown since they were chosen.
void tellPowers(ServerCall& call) {
    // Fetches each target's present power for the reply, in place of the one noted when the target
    // was chosen.
    const Value pillage = memberOf(memberOf(call.player(), "soul"), "pillage");
    for (const auto& [soulId, chosen] : memberOf(pillage, "opp_map").asMap()) {
        ValueList targets = chosen.asList();
        for (Value& target : targets)
            target["totalPower"] =
                getTeamPower(call.playerOf(accountOfRecordId(target["recordId"].asString())));
        call.reply["soul"]["pillage"]["opp_map"][soulId] = targets;
    }
}

// With the fights that have come back since.
Value& refreshPillage(ServerCall& call) {
    if (memberOf(call.player(), "soul").isNone()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value& pillage = call.player()["soul"]["pillage"];
    const int most = getVariable("fightNumber");
    // regainTime is in minutes. The lower bound of 1 second keeps a zero setting from causing a
    // division by zero below.
    const int period = std::max(1, 60 * getVariable("regainTime"));
    const int restored = (serverTime() - pillage["fresh_time"].asInt()) / period;
    add(pillage["times"], restored);
    // Moves the clock on by whole periods only, so a part of a period isn't lost. With a period of
    // 600 and 1500 seconds gone, two fights come back, the clock moves 1200, and 300 seconds count
    // towards the next.
    add(pillage["fresh_time"], restored * period);
    // At the full number the clock restarts from now, so time spent there doesn't save up fights
    // beyond the limit.
    if (pillage["times"].asInt() >= most)
        merge(pillage, ValueMap{{"times", most}, {"fresh_time", serverTime()}});
    return pillage;
}

// Takes no fight yet: it needs one to be left and the opponent to be among the soul's targets. The
// payment follows in settleFight, once the result is reported.
void beginFight(ServerCall& call) {
    Value& pillage = refreshPillage(call);
    if (pillage["times"].asInt() < 1) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    const ValueList targets = memberOf(pillage["opp_map"], call.request["soul_id"].asString()).asList();
    const Value recordId = call.request["user_id"];
    if (std::ranges::count(targets, recordId, [](const Value& one) { return memberOf(one, "recordId"); }) ==
        0)
        throw Refusal{ReturnCodes::RET_NO_MATCH_PLAYER};
    call.reply["entDataMap"] = describeTeam(call.playerOf(accountOfRecordId(recordId.asString())));
    call.player()["pillagedSoul"] = call.request["soul_id"];
}

void settleFight(ServerCall& call, const std::string& soulId) {
    // Taking the mark away is what makes a repeated report harmless, since endFight settles only
    // while it matches the soul.
    eraseMember(call.player(), "pillagedSoul");
    // Refreshing before the payment counts regained fights first, and from a full number it starts
    // the wait for the next one at this moment.
    Value& pillage = refreshPillage(call);
    pay(pillage["times"], 1, ReturnCodes::RET_NOT_ENOUGH_TIMES);
    if (call.request["result"].asInt() != 0)
        grantToMerge(
            call,
            ServerTables::findRow("stand-in/tables/soulSpoils.json", "soul", soulId)["rewards"].asString());
    // New targets are chosen after a defeat as well as after a win.
    pillage["opp_map"][soulId] = chooseTargets(call);
}

// The game reports until it hears a yes: a report without a begun fight changes nothing.
void endFight(ServerCall& call) {
    const std::string soulId = call.request["soul_id"].asString();
    if (memberOf(call.player(), "pillagedSoul").asString() == soulId) settleFight(call, soulId);
    // The reply gives the current targets and fights whether or not anything was settled, so a
    // repeated report still gets a full answer.
    Value& pillage = refreshPillage(call);
    call.reply["pillage"] = memberOf(pillage["opp_map"], soulId);
    call.reply["times"] = pillage["times"];
    call.reply["fresh_time"] = pillage["fresh_time"];
}

const ServerFunctions kFunctions{{"soulOpen", open},
                                 {"soulPillage", beginFight},
                                 {"soulPillageReport", endFight},
                                 {"record pillage", tellPowers}};

}  // namespace

}  // namespace Orvanta
