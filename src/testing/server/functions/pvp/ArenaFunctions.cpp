// The arena: opponents, fights and what they bring, the log and the leaderboard.
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/functions/pvp/ArenaLadder.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"
#include "testing/server/rules/today.h"

namespace Orvanta {

namespace {

constexpr int kCoolDown = 60;
const KeptTime kNextFight("nextPvpCanEnterTime", kCoolDown);
// Coins depend on the result alone, not on the opponent's rank or on how far the player has risen.
constexpr int kCoinsForWin = 20;
constexpr int kCoinsForLoss = 5;
constexpr int kGoldPerRank = 2;
// noteFight() drops the oldest entry once a player's log has this many.
constexpr std::size_t kLoggedFights = 20;
// An arena left alone for 30 days pays for 7 nights, and the other 23 lapse.
constexpr int kMostNightsPaid = 7;
// From behind them it takes two wins to become the first, as many as the day's mission asks for.
constexpr int kTeamsAheadAtDawn = 7;
// Only for made-up teams, picked by rank and not by team: rank 5 gets 5 % 4 = 1, the Red Lanterns,
// whoever of them stands there.
constexpr std::array kGuilds{"River Watch", "Red Lanterns", "", "Iron Cranes"};

// beginFight() only asks whether a fight is left; commitFight() counts it and tells the new
// number.
const DailyCounter kFights("curPvpEnterTimes", "maxPvpEnterTimes", "PvpEnterTimes");

// Made-up teams are skipped, and so are players whose rank has no prize: they get no mail at all.
void payForRanks(const ArenaLadder& ladder) {
    for (int rank = 1; rank <= ladder.getSize(); ++rank) {
        Value* player = ladder.findPlayer(rank);
        const std::string prize = player ? Settlement::findPrize("data/reward/PvpReward.json", rank) : "";
        if (!prize.empty())
            sendMail(*player,
                     {"The arena's thanks", "You have held rank " + std::to_string(rank) + " for a night.",
                      "The arena", prize});
    }
}

// Each night pays for the ranks, and the best teams win the top back: who was first has opponents again.
const Settlement kNights([](ServerCall& call) {
    // The present day is stored in the same step in which the former one is read, so further calls
    // on this day find 0 nights and pay nothing twice.
    const Value settledDay = std::exchange(call.shared()["arenaDay"], today());
    // The first call ever finds no day and pays nothing. With day 100 settled and day 103 today,
    // three nights are due.
    const int nights = settledDay.isNone() ? 0 : std::min(today() - settledDay.asInt(), kMostNightsPaid);
    if (nights < 1) return;
    ArenaLadder ladder(call);
    // The first night pays for the ranks as the players have left them, and only then do the teams
    // pass. A lone player on rank 1 is paid for rank 1, falls behind seven teams and is paid for
    // rank 8 on each further night.
    for (int night = 0; night < nights; ++night) {
        payForRanks(ladder);
        ladder.putMadeUpTeamsFirst(kTeamsAheadAtDawn);
    }
});

// The nights must be settled before the ladder is built. The settlement changes the stored order
// through a ladder of its own, and one built earlier would still hold the old order and write it
// back with its next change.
ArenaLadder enterArena(ServerCall& call) {
    Settlement::settleAll(call);
    ArenaLadder ladder(call);
    ladder.admitCaller();
    return ladder;
}

// As long as nobody has come, there is none.
void listByRank(ServerCall& call) {
    // Reads the stored list itself, as building an ArenaLadder would fill it with made-up teams.
    const ValueList ladder = call.shared()["arenaLadder"].asList();
    ValueList rows;
    // Scores are negative ranks, -1 for the first and -2 for the second, so that the highest score
    // belongs to the best rank.
    for (int rank = 0; const Value& id : ladder)
        rows.push_back(ValueMap{{"recordId", id}, {"score", -++rank}});
    call.reply["data"] = rows;
}

// Works for players and made-up teams alike, since the ladder gives both the same form. Only the
// guild needs to know which of them it is.
Value describeOpponent(const ArenaLadder& ladder, int rank) {
    Value fighters = ladder.describeFighters(rank);
    ValueList infoIds;
    for (int position = 1; position <= ArenaLadder::kTeamSize; ++position) {
        Value character = memberOf(memberOf(fighters, std::to_string(position)), "charData");
        // A team may have fewer than kTeamSize fighters. Its empty positions are left out, so the
        // list can be shorter than the team size.
        if (character.isNone()) continue;
        infoIds.push_back(character["infoId"]);
    }
    Value row = ladder.describe(rank);
    const Value* player = ladder.findPlayer(rank);
    return ValueMap{
        {"recordId", row["id"]},
        {"playerName", row["name"]},
        {"rank", rank},
        {"totalPower", ladder.getPower(rank)},
        {"charInfoIds", infoIds},
        {"guildName", player ? memberOf(*player, "guildId").asString() : kGuilds[rank % kGuilds.size()]}};
}

// One far ahead, one halfway and one close; each bought list begins a little elsewhere, but brings the first
// no nearer.
void tellOpponents(ServerCall& call, const ArenaLadder& ladder) {
    constexpr int kVariants = 3;
    const int own = ladder.getOwnRank();
    // Goes 0, 1, 2 and then 0 again with each bought list.
    const int shift = call.player()["arena"]["refreshes"].asInt() % kVariants;
    // Being a set, it brings the opponents in order of rank, whatever order they were found in.
    std::set<int> ranks;
    // From rank 40 these are 10, 26 and 39, and with a shift of 1 they are 9, 25 and 38. From rank
    // 3 they are 0, 2 and 2: the first is raised to 1, the second stays, and the third moves on to
    // 3, which is the player's own rank and is dropped. Who is first gets an empty list.
    for (const int wanted : {own / 4, own * 2 / 3, own - 1}) {
        // The clamp is the floor for the shift: 1 if the unshifted rank is 1 or less, else 2. From
        // rank 10 the farthest is 2, and a shift of 2 leaves it there instead of offering the
        // first.
        int rank = std::max(wanted - shift, std::clamp(wanted, 1, 2));
        while (ranks.contains(rank)) ++rank;
        // Moving on past taken ranks can reach the player's own or a worse one, and only better
        // ones are offered.
        if (rank < own) ranks.insert(rank);
    }
    ValueList opponents;
    for (const int rank : ranks) opponents.push_back(describeOpponent(ladder, rank));
    call.reply["oppList"] = opponents;
}

void listOpponents(ServerCall& call) {
    if (call.request["isCostRefresh"].asInt() == 1) {
        pay(call.player()["copper"], ServerTables::getParameter("pvpRefresh_a", 1),
            ReturnCodes::RET_NOT_ENOUGH_SILVER);
        // Counted before tellOpponents() reads it, so the list just bought is already a different
        // one.
        add(call.player()["arena"]["refreshes"], 1);
    }
    // Entering also admits a newcomer, so the own rank is known when the opponents are chosen.
    tellOpponents(call, enterArena(call));
    tellMoney(call);
}

// The game makes the arena's line-up of the main team at each visit, so the two are one.
void takeTeam(ServerCall& call) {
    Value& player = call.player();
    ValueList ids;
    // The list gets one entry for each position, with -1 for an empty one, so that the others keep
    // their places.
    for (int position = 1; position <= ArenaLadder::kTeamSize; ++position) {
        const Value& member = memberOf(call.request["pvpCharMap"], std::to_string(position));
        ids.push_back(member.isNone() ? Value(-1)
                                      : findCharacter(call, memberOf(member, "id").asString())["id"]);
    }
    player["pvpCharMap"] = call.request["pvpCharMap"].asMap();
    // An empty line-up is stored for the arena, but leaves the main team as it was.
    if (!player["pvpCharMap"].asMap().empty()) player["curRoleIdMap"]["0"]["roleIdList"] = ids;
}

// Changes neither the count of fights nor the cool-down; both wait for commitFight().
void beginFight(ServerCall& call) {
    kFights.refuseAtLimit(call);
    if (serverTime() < call.player()["nextPvpCanEnterTime"].asInt()) throw Refusal{StandInCodes::kTooEarly};
    const ArenaLadder ladder = enterArena(call);
    // The opponent is looked up by id and not by rank, as the order may have changed since the
    // list was told.
    const int rank = ladder.rankOf(call.request["recordId"].asString());
    if (rank == 0) throw Refusal{ReturnCodes::RET_NO_MATCH_PLAYER};
    call.reply["entDataMap"] = ladder.describeFighters(rank);
}

// Called once for each side, with the scores and the sign of the rise turned round. Equal scores
// count as a loss, and so for both sides.
void noteFight(Value& player, Value opponent, const Value& ownScore, const Value& otherScore, int rise) {
    Value& arena = player["arena"];
    add(arena[ownScore.asInt() > otherScore.asInt() ? "wins" : "losses"], 1);
    ValueList log = arena["log"].asList();
    // One entry goes for each that comes, so the log stays at kLoggedFights once it is full, the
    // oldest first.
    if (log.size() == kLoggedFights) log.erase(log.begin());
    log.push_back(
        ValueMap{{"time", serverTime()},
                 {"score1", ownScore},
                 {"score2", otherScore},
                 {"diffRank", rise},
                 {"oppData", ValueMap{{"name", opponent["name"]}, {"headIcon", opponent["iconID"]}}}});
    arena["log"] = log;
}

// Answers the player's new rank. A fight against somebody unknown changes nothing.
int settleRanks(ServerCall& call, ArenaLadder& ladder, bool isWon) {
    const int own = ladder.getOwnRank();
    const int other = ladder.rankOf(call.request["oppRecordId"].asString());
    // The own rank comes back unchanged, and neither log gets an entry.
    if (other == 0 || other == own) return own;

    // From rank 40 a win against rank 26 is a rise of 14. A win against somebody behind the
    // player, or a defeat, is a rise of 0 and moves nobody.
    const int rise = isWon ? std::max(own - other, 0) : 0;
    const Value ownScore = call.request["selfScore"], otherScore = call.request["oppScore"];
    // Both logs are written before the swap, for describe() and findPlayer() go by rank, and after
    // it the two ranks would lead to the wrong sides.
    noteFight(call.player(), ladder.describe(other), ownScore, otherScore, rise);
    if (Value* defender = ladder.findPlayer(other))
        noteFight(*defender, ladder.describe(own), otherScore, ownScore, -rise);
    if (rise > 0) ladder.swap(own, other);
    // After a swap this is the opponent's former rank, as the two have changed places: 40 - 14 =
    // 26.
    return own - rise;
}

// Only ranks better than any before are paid for. With a best of 30, reaching 26 brings 2 * 4 = 8
// gold; falling to 50 and climbing back to 30 brings nothing.
void payForBestRank(ServerCall& call, int before, int after) {
    Value& best = call.player()["arena"]["bestRank"];
    // Before the first fight there is no best rank, so the climb is measured from the rank the
    // player had when it began.
    const int former = best.isNone() ? before : best.asInt();
    const int gold = kGoldPerRank * std::max(former - after, 0);
    call.reply["highestRank"] = best = std::min(former, after);
    call.reply["addGold"] = gold;
    add(call.player()["gold"], gold);
}

void commitFight(ServerCall& call) {
    Value& player = call.player();
    ArenaLadder ladder = enterArena(call);
    const bool isWon = call.request["selfScore"].asInt() > call.request["oppScore"].asInt();
    // Read after entering, so that places lost overnight are not taken for a result of this fight.
    const int before = ladder.getOwnRank();
    const int after = settleRanks(call, ladder, isWon);
    const int coins = isWon ? kCoinsForWin : kCoinsForLoss;

    kFights.count(call);
    add(player["pvpCoin"], coins);
    // Anything but a win ends the streak, a draw too.
    player["pvpWinningStreak"] = isWon ? player["pvpWinningStreak"].asInt() + 1 : 0;
    player["nextPvpCanEnterTime"] = serverTime() + kCoolDown;

    // This replaces the whole reply. The count of fights, the gold and the next opponents are
    // added below and would be lost above.
    call.reply = ValueMap{{"beforeRank", before},
                          {"afterRank", after},
                          {"getRewardNum", coins},
                          {"curPvpCoin", player["pvpCoin"]},
                          {"nextPvpCanEnterTime", player["nextPvpCanEnterTime"]}};
    kFights.tell(call);
    payForBestRank(call, before, after);
    // The ladder already holds the new order, so the opponents suit the new rank.
    tellOpponents(call, ladder);
}

void endCoolDown(ServerCall& call) {
    pay(call.player()["gold"], ServerTables::getParameter("pvpResetAttackCost", 1),
        ReturnCodes::RET_NOT_ENOUGH_GOLD);
    // No server time lies before 0, so beginFight() lets the player in at once.
    call.reply["nextPvpCanEnterTime"] = call.player()["nextPvpCanEnterTime"] = 0;
    tellMoney(call);
}

void tellOwnRank(ServerCall& call) {
    const ArenaLadder ladder = enterArena(call);
    call.reply = ladder.describe(ladder.getOwnRank());
}

void tellBoard(ServerCall& call) {
    const ArenaLadder ladder = enterArena(call);
    ValueList rows;
    // The request counts places from 0 and the ladder ranks from 1: a start of 10 and a length of
    // 5 bring the ranks 11 to 15. A negative start is taken as 0, and the list ends early with the
    // ladder.
    for (int place = std::max(call.request["start"].asInt(), 0);
         place < ladder.getSize() && std::ssize(rows) < call.request["length"].asInt(); ++place)
        rows.push_back(ladder.describe(place + 1));
    call.reply["pvpBoardDataVec"] = rows;
}

// Its rows count from 0, the own rank from 1.
void tellEvent(ServerCall& call) {
    const ArenaLadder ladder = enterArena(call);
    // The end itself is not included, so 0 to 10 brings ten rows, and an end behind the ladder is
    // cut to its size.
    const int end = std::min(call.request["end"].asInt(), ladder.getSize());
    ValueList rows;
    for (int place = std::max(call.request["start"].asInt(), 0); place < end; ++place) {
        Value player = ladder.describe(place + 1);
        rows.push_back(ValueMap{{"recordId", player["id"]},
                                {"name", player["name"]},
                                {"iconId", player["iconID"]},
                                {"rank", place},
                                {"power", ladder.getPower(place + 1)}});
    }
    const int own = ladder.getOwnRank();
    call.reply = ValueMap{{"rankInfo", rows}, {"selfRank", own}, {"selfScore", ladder.getPower(own)}};
}

void tellLog(ServerCall& call) {
    ValueMap log;
    // Each fight is copied, as its age holds only for this reply and must not get into the stored
    // log.
    for (Value fight : call.player()["arena"]["log"].asList()) {
        fight["existTime"] = serverTime() - fight["time"].asInt();
        // Numbered by how many are already in the map: "fight0" is the oldest.
        log.emplace("fight" + std::to_string(log.size()), fight);
    }
    call.reply["logMap"] = log;
}

// The opponents of an earlier login may have moved.
void completeRecord(ServerCall& call) {
    call.reply["pvpCharMap"] = memberOf(call.player(), "pvpCharMap").asMap();
    call.reply["pvpOppList"] = ValueList();
    for (const char* key : {"pvpCoin", "nextPvpCanEnterTime"})
        call.reply[key] = memberOf(call.player(), key).asInt();
}

const ServerFunctions kFunctions{
    {"getSelfPvpRank", tellOwnRank},  {"getPvpBoardData", tellBoard},  {"uploadPvpCharMap", takeTeam},
    {"getOppList", listOpponents},    {"getOppCharMap", beginFight},   {"commitPvpResult", commitFight},
    {"clearPvpEnterCD", endCoolDown}, {"getFightLogMap", tellLog},     {"getRankRange", tellEvent},
    {"record arena", completeRecord}, {"board arenaRank", listByRank},
};

}  // namespace

}  // namespace Orvanta
