// The gold mine: work, harvest and upgrades, and the raids on other players.
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ServerGuild.h"
#include "testing/server/rules/ServerMines.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

using Event = GoldMineLogData::Event;

// Its limit is a variable of the mines.
const DailyCounter kSteals("curOreStealTimes", "maxOreStealTimes", 0);

// Builds a new object for each use. Functions here change the mines through one and read them
// through the next, so whatever must last is kept in the player's record, not in the object.
ServerMines getOwn(ServerCall& call) {
    return {call, call.account()};
}

// The number counts within the mines of whoever the request is about: the caller's for work and
// upgrades, the victim's for a theft.
int getMineId(ServerCall& call) {
    return call.request["ore_id"].asInt();
}

// Refuses the caller's own account, so that nobody can rob or hire himself.
std::string getTarget(ServerCall& call) {
    const std::string account = call.request["user_id"].asString();
    if (account == call.account()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return account;
}

// The number of thefts goes with the start of today, since the counter is a daily one.
void tellSteals(ServerCall& call) {
    call.reply["steal_times"] = kSteals.getCount(call);
    call.reply["last_fresh_steal_time"] = startOfToday();
}

void tellOwnMine(ServerCall& call) {
    call.reply["ore_info"] = getOwn(call).mine(getMineId(call));
    call.reply["copper"] = call.player()["copper"];
}

void tellMines(ServerCall& call) {
    if (call.request["user_id"].isNone()) {
        // Assigning replaces the whole reply, so the thefts must be told after it.
        call.reply = getOwn(call).describe();
        return tellSteals(call);
    }
    call.reply = ServerMines(call, getTarget(call)).describeForOthers();
}

void setGuard(ServerCall& call) {
    // Negative ids stand for no character and are passed over. For the others findCharacter is
    // called just for its check, as its result is not used; this happens before the list is
    // stored.
    for (const Value& id : call.request["guard_list"].asList())
        if (id.asInt() >= 0) findCharacter(call, id.asString());
    getOwn(call)["guard"] = call.request["guard_list"].asList();
}

// Work without a helper is the same as hired work, with an addition of 0.
void workAlone(ServerCall& call) {
    getOwn(call).startWork(getMineId(call), 0);
    tellOwnMine(call);
}

// A friend or a member of the guild who has not beaten the player off, for an idle mine.
std::string getWorker(ServerCall& call) {
    const std::string account = getTarget(call);
    ServerMines own = getOwn(call);
    // Accounts that have beaten the player off at this one mine. settleImpressment adds to the
    // list.
    const ValueList& resisted = own.mine(getMineId(call))["impress"].asList();
    const bool isGuildmate = ServerGuild::isInGuild(call, account) &&
                             call.playerOf(account)["guildId"] == call.player()["guildId"];
    // Friendship is looked up in the caller's own list, not in that of the other player.
    const bool isKnown = isGuildmate || call.player()["friends"].asMap().contains(account);
    if (!isKnown) throw Refusal{StandInCodes::kNoAcquaintance};
    if (std::ranges::count(resisted, Value(account)) > 0 || !own.isIdle(getMineId(call)))
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    return account;
}

// getWorker is called for its refusals; who was hired is not recorded. The helper shows only in
// the addition that the work starts with, and the price comes from the mine's row.
void hire(ServerCall& call) {
    getWorker(call);
    Value row = getOwn(call).getRow(getMineId(call));
    pay(call.player()["copper"], row["hirePrice"].asInt(), ReturnCodes::RET_NOT_ENOUGH_SILVER);
    getOwn(call).startWork(getMineId(call), row["hireAddition"].asDouble());
    tellOwnMine(call);
}

void harvest(ServerCall& call) {
    ServerMines own = getOwn(call);
    const int id = getMineId(call);
    if (!own.isFinished(id)) throw Refusal{StandInCodes::kTooEarly};
    Value row = own.getRow(id);
    // Thefts are settled here: a mine that earned 1000 and lost 100 to each of two thieves yields
    // 800.
    const int copper = own.mine(id)["earn_copper"].asInt() - own.mine(id)["be_steal_copper"].asInt();
    std::string extra;
    // A probability of 0.25 wins on rolls below 25.
    if (roll(call.player(), 100) < 100 * row["extraRewardProbability"].asDouble()) {
        // Id and number joined by a colon, used both for the grant and for the log. Without a win
        // the text stays empty and is logged so.
        extra = row["extraReward"].asString() + ":" + row["extraRewardNumber"].asString();
        grantToMerge(call, extra);
    }
    add(call.player()["copper"], copper);
    own.addLogLine(Event::earned, {{"params", copper}, {"rewards", extra}});
    // Made idle last, after the earnings and the stolen copper have been read from the mine.
    own.makeIdle(id);
    tellOwnMine(call);
}

void upgrade(ServerCall& call) {
    ServerMines own = getOwn(call);
    const int id = getMineId(call);
    Value row = own.getRow(id);
    // A working or unharvested mine cannot rise, and neither can one whose row has an
    // upgradeStatus of 0.
    if (!own.isIdle(id) || !row["upgradeStatus"].asInt()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    // The row names up to two materials as number1 with upgradeItem1 and number2 with
    // upgradeItem2. A count of 0 means that this one is not needed.
    for (const std::string number : {"1", "2"}) {
        if (const int count = row["number" + number].asInt(); count > 0)
            pay(call.player()["materialMap"][row["upgradeItem" + number].asString()], count,
                ReturnCodes::RET_DATA_ERROR);
    }
    add(own.mine(id)["level"], 1);
}

// Identifies a fight by kind, target and mine. The same description is stored at the start and
// compared at the report, so both requests must name the same target and mine.
Value describeFight(ServerCall& call, const char* kind) {
    return ValueMap{{"kind", kind}, {"target", getTarget(call)}, {"mine", getMineId(call)}};
}

// It takes the place of one that was never reported.
void beginFight(ServerCall& call, const char* kind) {
    // The mine's guards fight if there are any; otherwise the target's usual lineup does.
    const std::vector<std::string> guards = ServerMines(call, getTarget(call)).listGuards();
    Value& target = call.playerOf(getTarget(call));
    getOwn(call)["fight"] = describeFight(call, kind);
    call.reply["entDataMap"] = describeTeam(target, guards.empty() ? getLineup(target) : guards);
}

// A report that is sent again, or for no fight, only learns how things stand.
bool endFight(ServerCall& call, const char* kind) {
    Value& fight = getOwn(call)["fight"];
    // A report must match the stored fight in all three parts. Clearing it below makes a repeated
    // report fail here, so a fight is settled once.
    if (fight != describeFight(call, kind)) return false;
    fight = ValueMap();
    return true;
}

// The fight is played in the game, and the server takes its outcome from the request.
bool isWin(ServerCall& call) {
    return call.request["is_win"].asInt() != 0;
}

// Writes a line for each side, each with the name of the other.
void logDefence(ServerCall& call) {
    ServerMines own = getOwn(call);
    ServerMines other(call, getTarget(call));
    own.addLogLine(Event::beatenBack, {{"name", other.getOwnerName()}});
    other.addLogLine(Event::defended, {{"name", own.getOwnerName()}});
}

// Only begins the fight; the mine starts to work when a win is reported. The checks of getWorker
// are made here and not repeated at the report.
void impress(ServerCall& call) {
    getWorker(call);
    beginFight(call, "impress");
}

void settleImpressment(ServerCall& call) {
    ServerMines own = getOwn(call);
    const int id = getMineId(call);
    if (!isWin(call)) {
        // Remembered for this mine, so that getWorker refuses the same account the next time.
        ValueList resisted = own.mine(id)["impress"].asList();
        resisted.emplace_back(getTarget(call));
        own.mine(id)["impress"] = resisted;
        return logDefence(call);
    }
    // The mine may have been put to work between the fight's start and its report. That work then
    // goes on as it is, and the win is only logged.
    if (own.isIdle(id)) own.startWork(id, own.getRow(id)["pillageAddition"].asDouble());
    ServerMines other(call, getTarget(call));
    own.addLogLine(Event::freeText, {{"name", "You have forced a worker into your mine."}});
    other.addLogLine(Event::freeText, {{"name", "You were forced to work in another's mine."}});
}

// The mine is told in either case, so a game that sends its report again still learns the present
// state.
void reportImpressment(ServerCall& call) {
    if (endFight(call, "impress")) settleImpressment(call);
    tellOwnMine(call);
}

// A mine can be robbed when its work is finished, the caller has not robbed it yet, and fewer
// thieves have come than its row allows.
bool canRob(ServerCall& call, ServerMines& victim) {
    const int id = getMineId(call);
    return victim.isFinished(id) && !victim.mine(id)["thieves"].asMap().contains(call.account()) &&
           victim.mine(id)["be_steal_times"].asInt() < victim.getRow(id)["stealNumber"].asInt();
}

void rob(ServerCall& call, ServerMines& victim) {
    ServerMines own = getOwn(call);
    Value& mine = victim.mine(getMineId(call));
    // A share of the full earnings, not of what earlier thieves have left, rounded to the nearest
    // whole number: 996 at 0.1 gives 100.
    const auto loot = static_cast<int>(
        std::lround(mine["earn_copper"].asInt() * victim.getRow(getMineId(call))["stealReward"].asDouble()));
    add(mine["be_steal_times"], 1);
    // The owner's copper is not touched here. This sum is taken off when he harvests.
    add(mine["be_steal_copper"], loot);
    // The key is what canRob looks for, so that each thief comes once.
    mine["thieves"][call.account()] = loot;
    add(call.player()["copper"], loot);
    own.addLogLine(Event::stole, {{"name", victim.getOwnerName()}, {"params", loot}});
    victim.addLogLine(Event::robbed, {{"name", own.getOwnerName()}, {"params", loot}});
}

void tellVictim(ServerCall& call, ServerMines& victim) {
    call.reply["info"] = victim.mine(getMineId(call));
    call.reply["copper"] = call.player()["copper"];
    tellSteals(call);
}

void steal(ServerCall& call) {
    ServerMines victim(call, getTarget(call));
    // The limit comes from the mines' variables, which is why it is compared here and not left to
    // the counter.
    if (kSteals.getCount(call) >= ServerMines::getVariable("stealNumber", 1))
        throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    if (!canRob(call, victim)) throw Refusal{StandInCodes::kMineEmptied};
    // Counted before the guards are looked at, so a fight uses up an attempt even when it is lost
    // or never reported.
    kSteals.count(call);
    if (!victim.listGuards().empty()) {
        beginFight(call, "steal");
        tellSteals(call);
        // This refusal is the normal answer for a guarded mine: the code tells the game to fight.
        // keepsChanges is needed so that the attempt and the fight just stored remain for
        // reportSteal.
        throw Refusal{.code = ReturnCodes::RET_ORE_STEAL_GUARDING, .keepsChanges = true};
    }
    rob(call, victim);
    tellVictim(call, victim);
}

void settleSteal(ServerCall& call, ServerMines& victim) {
    if (!isWin(call)) return logDefence(call);
    // Checked again, because the owner may have harvested or others may have robbed the mine
    // during the fight.
    if (canRob(call, victim)) return rob(call, victim);
    call.reply["ore"] = victim.describeForOthers();
    // The changes are kept so that the fight stays ended. The victim's mines are told first, to
    // show the game how they stand now.
    throw Refusal{.code = ReturnCodes::RET_ORE_STEAL_BE_CLAIMED, .keepsChanges = true};
}

void reportSteal(ServerCall& call) {
    ServerMines victim(call, getTarget(call));
    // When the mine was emptied meanwhile, settleSteal throws and the reply of the next line is
    // not added.
    if (endFight(call, "steal")) settleSteal(call, victim);
    tellVictim(call, victim);
}

// Thefts and impressments take two calls, the one that begins the fight and its report. A mine
// without guards is robbed within oreSteal alone.
const ServerFunctions kFunctions{
    {"oreInfo", tellMines},
    {"oreGuard", setGuard},
    {"oreMining", workAlone},
    {"oreHireMining", hire},
    {"oreHarvest", harvest},
    {"oreUpgrade", upgrade},
    {"oreImpressMining", impress},
    {"oreImpressMiningReport", reportImpressment},
    {"oreSteal", steal},
    {"oreGetStealReward", reportSteal},
    {"oreStealLog", [](ServerCall& call) { call.reply["steal_log"] = getOwn(call)["log"].asList(); }},
};

}  // namespace

}  // namespace Orvanta
