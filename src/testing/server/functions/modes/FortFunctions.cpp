// The forts: for a day the guilds add up their damage, and the best one holds a fort.
#include "core/base/ClampedNumbers.h"
#include "engine/base/Clock.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/DamageRanking.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ServerGuild.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/today.h"

namespace Orvanta {
namespace {

// Keeps one contest a day in the shared record: the scores of the guilds at the forts, the former
// holders and the guilds' inspirations. The handlers reach it through loadContest(), which on a
// new day first pays the old day's leaders and then starts over. Entering a fight sets a flag on
// the player; the report clears it and adds the damage, raised by the guild's inspirations, to the
// fort's scores. A member of the leading guild may claim a fort once a day, and the player's own
// record of that decides who still gets the night's mail.
constexpr char kFortsFile[] = "stand-in/tables/forts.json";

const DailyCounter kEntries{"curEnterFortTimes", "maxEnterFortTimes", 3};

// A prepared player may have hours of their own.
int hourOf(ServerCall& call, const char* key, int usual) {
    const ValueMap& player = call.player().asMap();
    return player.contains(key) ? player.at(key).asInt() : usual;
}

ValueMap describeHours(ServerCall& call) {
    const int open = hourOf(call, "fortOpenTime", startOfToday()),
              close = hourOf(call, "fortCloseTime", startOfNextDay());
    // The opening second counts, the closing one doesn't: with hours from 100 to 200, 199 is open
    // and 200 is closed.
    return {{"fortOpenTime", open}, {"fortCloseTime", close}, {"isFortOpen", now() >= open && now() < close}};
}

void refuseWhenClosed(ServerCall& call) {
    merge(call.reply, describeHours(call));
    if (!call.reply["isFortOpen"].asBool()) throw Refusal{ReturnCodes::RET_FORT_CLOSED};
}

// The leader is the first row of the ranking. A fort without scores has none, so callers must be
// ready for an empty name.
std::string holderOf(Value& fort) {
    const DamageRanking ranking(fort["scores"]);
    const auto best = ranking.getRows(0, 1);
    return best.empty() ? "" : best.front().name;
}

// Joins the rewards for the member's role with a comma, and adds the second map's if the guild
// held the fort before, too. The index is a position in the table, so its rows must keep the order
// by which the contest was numbered.
std::string findRewards(Value& fort, int index, ServerGuild& holder, const std::string& member) {
    Value row = ServerTables::readJson(kFortsFile).asList().at(index);
    const std::string role = holder.getRole(member);
    std::string rewards = row["holdNowRewardMap"][role].asString();
    if (fort["formerHolder"].asString() == holder.getName())
        rewards += "," + row["holdContinueRewardMap"][role].asString();
    return rewards;
}

// The members who haven't claimed it.
void payHolder(ServerCall& call, Value& contest, int index) {
    const std::string key = std::to_string(index);
    const std::string name = holderOf(contest[key]);
    // The scores begin with the table's rivals, so the leader may be no guild of this server, and
    // then there is nobody to pay.
    if (!ServerGuild::listNames(call).contains(name)) return;
    ServerGuild holder = ServerGuild::named(call, name);
    for (const std::string& member : holder.listMembers()) {
        const Value& own = memberOf(call.playerOf(member), "forts");
        // Claims count only if they were made on the day of this contest; older ones say nothing
        // about it, and the member gets the mail.
        if (memberOf(own, "day") == contest["day"] && memberOf(memberOf(own, "claims"), key).asBool())
            continue;
        sendMail(call.playerOf(member), {"The forts", "Your guild held one of them until midnight.",
                                         "The watch", findRewards(contest[key], index, holder, member)});
    }
}

// Each day begins with the scores of some made-up guilds.
Value& loadContest(ServerCall& call) {
    Value& contest = call.shared()["forts"];
    if (contest["day"].asInt() == today()) return contest;
    // Built apart from the old contest, because payHolder() and holderOf() still read the old
    // scores in the loop. The inspirations aren't carried over, so they start again from nothing.
    Value fresh = ValueMap{{"day", today()}};
    const Value& forts = ServerTables::readJson(kFortsFile);
    for (int index = 0; Value row : forts.asList()) {
        if (!contest["day"].isNone()) payHolder(call, contest, index);
        const std::string key = std::to_string(index++);
        // Only a contest of the day before names a former holder. If the last one was on day 10
        // and today is 12, its leader is still paid, but nobody has held the fort in a row.
        const bool wasYesterday = contest["day"].asInt() == today() - 1;
        fresh[key] =
            ValueMap{{"scores", row["rivals"]}, {"formerHolder", wasYesterday ? holderOf(contest[key]) : ""}};
    }
    return contest = fresh;
}

// May run any number of times: loadContest() changes nothing once the contest is today's.
const Settlement kNights([](ServerCall& call) { loadContest(call); });

Value& findFort(ServerCall& call) {
    Value& contest = loadContest(call);
    const std::string key = std::to_string(call.request["fortIndex"].asInt());
    // Checked before the look-up, so that a wrong index adds no fort to the shared contest. The
    // key is a number in text and can't hit "day" or "inspirations", which lie beside the forts.
    if (!contest.asMap().contains(key)) throw Refusal{ReturnCodes::RET_NOT_OK};
    return contest[key];
}

// The player's claims and inspirations of today. Those of yesterday tell whom its holder still has to pay.
Value& loadOwn(ServerCall& call) {
    // Must come before the player's record is renewed. The change of day reads yesterday's claims
    // from it, and without them a member who has claimed would be paid again by mail.
    loadContest(call);
    Value& own = call.player()["forts"];
    if (own["day"].asInt() != today()) own = ValueMap{{"day", today()}};
    return own;
}

std::string ownGuild(ServerCall& call) {
    return call.player()["guildId"].asString();
}

Value& guildInspirations(ServerCall& call) {
    // One count for the guild, whichever fort its members fight for.
    return loadContest(call)["inspirations"][ownGuild(call)];
}

void tellInspirations(ServerCall& call) {
    call.reply["curSelfFortInspireTimes"] = loadOwn(call)["inspirations"].asInt();
    call.reply["curGuildFortInspireTimes"] = guildInspirations(call).asInt();
}

void tellHolders(ServerCall& call) {
    ValueList holders;
    Value& contest = loadContest(call);
    // Stops at the first missing number, which works because loadContest() numbers the forts from
    // 0 without gaps.
    for (int index = 0; contest.asMap().contains(std::to_string(index)); ++index) {
        const std::string holder = holderOf(contest[std::to_string(index)]);
        const bool isClaimed = loadOwn(call)["claims"][std::to_string(index)].asBool();
        const bool isOwn = !holder.empty() && holder == ownGuild(call);
        // 1 is claimed, 0 can be claimed now, -1 is neither. A claim stays 1 for the day, even if
        // another guild has taken the lead since.
        holders.push_back(ValueMap{{"guildName", holder}, {"rewardStatus", isClaimed ? 1 : isOwn ? 0 : -1}});
    }
    call.reply["FortHoldGuildInfoList"] = holders;
    kEntries.tell(call);
}

void tellRanking(ServerCall& call) {
    const DamageRanking ranking(findFort(call)["scores"]);
    call.reply["selfRank"] = ranking.getPlace(ownGuild(call));
    ValueList rows;
    for (const auto& [guild, damage] :
         ranking.getRows(call.request["start"].asInt(), call.request["length"].asInt()))
        rows.push_back(ValueMap{{"guildId", guild}, {"score", damage}});
    call.reply["rankList"] = rows;
    tellInspirations(call);
}

void inspire(ServerCall& call) {
    refuseWhenClosed(call);
    const std::string role = ServerGuild::ofCaller(call).getRole(call.account());
    const int limit =
        ServerTables::findRow("data/guild/guild_default_permissions.json", "role", role)["fortInspireTimes"]
            .asInt();
    const int own = loadOwn(call)["inspirations"].asInt();
    // Two limits hold together: the member's own, which depends on the role, and the one that the
    // whole guild shares.
    if (own >= limit ||
        guildInspirations(call).asInt() >= ServerTables::getParameter("fort_inspire_guild_max_times", 100))
        throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    // The price goes by the number of the inspiration to come: after two of them it is
    // "fort_inspireCost3". Where the table has no such step, the highest price is used.
    const int price = ServerTables::getParameter("fort_inspireCost" + std::to_string(own + 1),
                                                 ServerTables::getParameter("fort_inspireCost_max", 20));
    pay(call.player()["gold"], price, ReturnCodes::RET_NOT_ENOUGH_GOLD);
    add(loadOwn(call)["inspirations"], 1);
    add(guildInspirations(call), 1);
    call.reply["curGold"] = call.player()["gold"];
    tellInspirations(call);
}

void enter(ServerCall& call) {
    refuseWhenClosed(call);
    ServerGuild::ofCaller(call);
    // The refusals stand before the count, so a player who is turned away loses no entry.
    kEntries.refuseAtLimit(call);
    kEntries.count(call);
    kEntries.tell(call);
    call.player()["isAttackingFort"] = true;
}

void takeResult(ServerCall& call) {
    kEntries.tell(call);
    // Three states: nothing stored means that the player has never entered, true that a fight is
    // open, false that its result has been taken.
    Value& isAttacking = call.player()["isAttackingFort"];
    if (isAttacking.isNone()) throw Refusal{ReturnCodes::RET_NOT_OK};
    // A report that is sent again only learns how things stand.
    if (!isAttacking.asBool()) return tellRanking(call);
    refuseWhenClosed(call);
    // Falls before the damage is added, so one entry brings one result.
    isAttacking = false;
    const float rate = ServerTables::getFraction("fort_inspire_addDamage_rate", 0);
    // Whole percents: with a rate of 0.05 and 4 inspirations it is 100 + 5 * 4 = 120, and a damage
    // of 99 becomes 118, the fraction being cut. The 64 bits keep the product from overflowing
    // before it is clamped to an int.
    const std::int64_t percent = 100 + std::lround(rate * 100) * guildInspirations(call).asInt();
    const int damage = clampToInt(call.request["damage"].asInt() * percent / 100);
    // A report without damage gives the guild no row in the ranking.
    if (damage > 0) add(findFort(call)["scores"][ServerGuild::ofCaller(call).getName()], damage);
    tellRanking(call);
}

void claim(ServerCall& call) {
    ServerGuild guild = ServerGuild::ofCaller(call);
    Value& fort = findFort(call);
    const int index = call.request["fortIndex"].asInt();
    if (holderOf(fort) != guild.getName()) throw Refusal{StandInCodes::kFortLost};
    // Marks the claim and reads the old mark in one step: the first call finds nothing and goes
    // on, the second finds true and is refused. Each fort has its own mark.
    if (std::exchange(loadOwn(call)["claims"][std::to_string(index)], true).asBool())
        throw Refusal{StandInCodes::kClaimedAlready};
    const std::string rewards = findRewards(fort, index, guild, call.account());
    grant(call, rewards);
    // The game adds them itself, by their names.
    call.reply = ValueMap{{"getRewardIds", rewards}};
    // Has to follow the new reply, which would otherwise wipe out the list of holders.
    tellHolders(call);
}

void addToRecord(ServerCall& call) {
    call.reply["FortData"] = describeHours(call);
    call.reply["FortData"]["curEnterFortTimes"] = kEntries.getCount(call);
}

const ServerFunctions kFunctions{
    {"config forts",
     [](ServerCall& call) { call.reply["FortDataList"] = ServerTables::readJson(kFortsFile); }},
    {"record forts", addToRecord},
    {"getEnterFortModuleInfo", tellHolders},
    {"getFortPreFightInfo", tellRanking},
    {"getFortRankDataList", tellRanking},
    {"fortInspire", inspire},
    {"enterFortStage", enter},
    {"reportFortStageResult", takeResult},
    {"getFortReward", claim},
};

}  // namespace

}  // namespace Orvanta
