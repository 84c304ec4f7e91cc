// The world match of townsfolk and players. Its phases follow the clock, round and round.
#include "engine/base/Numbers.h"
#include "modes/pvp/worldmatch/SchedulePhase.h"
#include "testing/Townsfolk.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/memberOf.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"
#include "testing/server/rules/WorldMatchRound.h"

namespace Orvanta {

namespace {

using enum SchedulePhase;
using Match = WorldMatchRound::Match;

// Of a phase's time, for its fights.
constexpr int kFightingSeconds = 16;
// The request names a stake by its place counted from 1, so 2 means 5000.
constexpr std::array kStakes{1000, 5000, 20000};
// One bet for each betIndex a phase can have; they are stored under "0" to "2".
constexpr int kBets = 3;
// Any other value of "isRight" means that the bet has been settled.
constexpr int kUndecided = -1;
constexpr int kMostStrength = 10000;

// Rounds are numbered by the clock alone, so none has to be started or stored, and the same number
// always means the same stretch of time.
int getRound() {
    return serverTime() / WorldMatchRound::kSeconds;
}

int getPhaseStart() {
    // Cuts off what has passed of the phase: if one took 100 seconds, 1030 would give 1000.
    return serverTime() - serverTime() % WorldMatchRound::kPhaseSeconds;
}

SchedulePhase getPhase() {
    // Taken from left to right: first the seconds within the round, then the whole phases in them.
    // If a round took 600 seconds and a phase 100, the time 1250 would give 50, then 0, and so
    // phase 1.
    return SchedulePhase{1 + serverTime() % WorldMatchRound::kSeconds / WorldMatchRound::kPhaseSeconds};
}

Value describe(ServerCall& call, const std::string& account) {
    ValueMap player = describePlayer(call, account);
    return ValueMap{{"recordId", call.playerOf(account)["record_id"]},
                    {"name", player["name"]},
                    {"iconIndex", player["icon"].asInt()},
                    {"power", player["power"]}};
}

// By round: how strong each player was who has registered for it.
Value& getRounds(ServerCall& call) {
    return call.shared()["worldMatch"];
}

// Results are not stored. The round is played anew from its number and its entrants at each call,
// so the bets, the prizes and what the game is shown agree only as long as the same input gives
// the same round.
WorldMatchRound findRound(ServerCall& call, int number = getRound()) {
    return WorldMatchRound::play(number, memberOf(getRounds(call), std::to_string(number)));
}

// On the scale of the townsfolk's levels.
int getStrength(ServerCall& call) {
    // The first of the townsfolk is the yardstick: with half of that one's power, a player gets
    // half of that one's level.
    const Townsperson& strongest = kTownsfolk.front();
    const double share = static_cast<double>(getTeamPower(call.player())) /
                         std::max(getTeamPower(call.playerOf(strongest.account)), 1);
    // At least 1 even for a team without power, and never above kMostStrength however far it has
    // outgrown the yardstick.
    return std::clamp(static_cast<int>(strongest.level * share), 1, kMostStrength);
}

// Its players are known from the phase of the bets on it, its result from the phase after it.
Value describe(ServerCall& call, const WorldMatchRound& round, const Match& match) {
    // Stands in for a player who is not to be told yet, so that the game finds the same members in
    // either case.
    const Value nobody = ValueMap{{"recordId", ""}, {"name", ""}, {"iconIndex", -1}, {"power", -1}};
    const bool isKnown = static_cast<int>(getPhase()) + 1 >= static_cast<int>(match.phase);
    const bool isDecided = getPhase() > match.phase;
    // A match names its players by their index in the round's fighters, not by account.
    const auto of = [&](int player) { return describe(call, round.fighters[player].account); };
    return ValueMap{{"playerInfoOne", isKnown ? of(match.one) : nobody},
                    {"playerInfoTwo", isKnown ? of(match.two) : nobody},
                    {"winRecordId", isDecided ? of(match.winner)["recordId"] : ""},
                    {"score", isDecided ? match.score : ""}};
}

const char* nameOf(SchedulePhase phase) {
    return phase == Final           ? "Final"
           : phase == SemiFinals    ? "Semi-finals"
           : phase == QuarterFinals ? "Quarter-finals"
                                    : "Preliminaries";
}

// The fights come in the order in which they are played, preliminaries first. Their numbers count
// only the wanted ones, so each selection begins with "Fight 1".
ValueList describeFights(ServerCall& call, const std::function<bool(const Match& match)>& isWanted) {
    const WorldMatchRound round = findRound(call);
    ValueList fights;
    const auto add = [&](const Match& match) {
        if (!isWanted(match)) return;
        fights.push_back(ValueMap{{"turns", nameOf(match.phase)},
                                  {"desc", "Fight " + std::to_string(fights.size() + 1)},
                                  {"playerInfoOne", describe(call, round.fighters[match.one].account)},
                                  {"playerInfoTwo", describe(call, round.fighters[match.two].account)},
                                  {"winTag", match.winner == match.one ? 0 : 1}});
    };
    std::ranges::for_each(round.preliminaries, add);
    std::ranges::for_each(round.bracket, add);
    return fights;
}

Value describePresentFights(ServerCall& call) {
    const ValueList fights =
        describeFights(call, [](const Match& match) { return match.phase == getPhase(); });
    // Shares the fighting time among the fights: eight get 2 seconds each. Counting at least two
    // keeps a single fight, the final for one, at 8 seconds and avoids a division by 0 when there
    // is none.
    const int interval = kFightingSeconds / std::max(static_cast<int>(fights.size()), 2);
    return ValueMap{{"startTime", getPhaseStart()}, {"interval", interval}, {"matchMsgVec", fights}};
}

// One behind the last for somebody else.
int findPlayer(ServerCall& call, const WorldMatchRound& round, const Value& recordId) {
    // Goes through the accounts, as the round knows its fighters by these and the game by record
    // ids. Without a match the result equals the number of fighters, so it must be checked before
    // it is used as an index.
    const auto player = std::ranges::find_if(round.fighters, [&](const WorldMatchRound::Fighter& fighter) {
        return call.playerOf(fighter.account)["record_id"] == recordId;
    });
    return static_cast<int>(player - round.fighters.begin());
}

// By mail: that also reaches who has left the match.
void settleBets(ServerCall& call, Value& player) {
    Value& part = player["congress"];
    for (int index = 0; index < kBets; ++index) {
        // Asked through memberOf() first, since [] is also how takeBet() makes the place for a new
        // bet.
        if (memberOf(part["bets"], std::to_string(index)).isNone()) continue;
        Value& bet = part["bets"][std::to_string(index)];
        const SchedulePhase phase{bet["curPhase"].asInt()};
        const int round = part["round"].asInt();
        // A bet is on the matches of the phase after the one it is placed in, so it is over when
        // that one has ended too: placed in phase 2, it is settled from phase 4 on. Once another
        // round runs, all bets of the former are over.
        const bool isOver = round != getRound() || static_cast<int>(getPhase()) > static_cast<int>(phase) + 1;
        // This makes it harmless to call the method again and again: a settled bet is neither
        // played nor paid a second time.
        if (!isOver || bet["isRight"].asInt() != kUndecided) continue;
        // The round the bet was placed in, which need not be the present one.
        const WorldMatchRound match = findRound(call, round);
        const int copper =
            match.payFor(phase, findPlayer(call, match, bet["recordId"]), bet["betNumber"].asInt());
        bet["isRight"] = copper > 0 ? 1 : 0;
        if (copper > 0)
            sendMail(player, {"A right bet", bet["name"].asString() + " has won, and so have you.",
                              "The world match", "Copper_Coin:" + std::to_string(copper)});
    }
}

void payLeftBets(ServerCall& call) {
    // The player is touched only if this call has one, which the wealth noted before it shows.
    const bool hasPlayer = !call.wealthBefore.isNone();
    // Who has never bet has no "congress" and is not given one here.
    if (hasPlayer && call.player().asMap().contains("congress")) settleBets(call, call.player());
}

// Of all rounds of a day the best one pays.
int findBestRank(ServerCall& call, const std::string& account, int day) {
    // One worse than the last place, so the first rank found replaces it.
    int best = WorldMatchRound::kPlayers + 1;
    // A day has several rounds, each belonging to the day on which it starts. Ranks 5 and 2 on the
    // same day give 2.
    for (const auto& [number, entrants] : getRounds(call).asMap())
        if (entrants.asMap().contains(account) &&
            dayOf(readNumber(number) * WorldMatchRound::kSeconds) == day)
            best = std::min(best, findRound(call, std::stoi(number)).getRank(account));
    return best;
}

const Settlement kPrizes([](ServerCall& call, const std::string& account) {
    Value& player = call.playerOf(account);
    // Bets are settled here as well, while the round they belong to is still stored; kPastRounds
    // may erase its entrants afterwards.
    if (player.asMap().contains("congress")) settleBets(call, player);
    const Value joinedDay = memberOf(player, "congressDay");
    // Nothing is paid on the day of joining itself, as a later round of that day may still bring a
    // better rank.
    if (joinedDay.isNone() || joinedDay.asInt() == today()) return;
    // Without this day the next settlement stops above, so the prize is mailed once. joinedDay is
    // a copy and can still be used.
    eraseMember(player, "congressDay");
    const int rank = findBestRank(call, account, joinedDay.asInt());
    sendMail(player, {"World match", "It is over, and you came in as number " + std::to_string(rank) + ".",
                      "The world match", Settlement::findPrize("data/wulinMeeting/wulinreward.json", rank)});
});

// All players have their money by then. The last round's champion can still be seen.
const Settlement kPastRounds([](ServerCall& call) {
    // Goes through a copy, as erasing from the map it walks over would break the loop.
    for (const auto& [number, entrants] : ValueMap(getRounds(call).asMap()))
        if (std::stoi(number) + 1 < startOfToday() / WorldMatchRound::kSeconds)
            eraseMember(getRounds(call), number);
});

// The player's bets in the present round.
Value& getOwnPart(ServerCall& call) {
    // Must come before the part is replaced, or bets of an earlier round would vanish unpaid.
    settleBets(call, call.player());
    Value& part = call.player()["congress"];
    // A new round starts with an empty part, which makes room for new bets.
    if (part["round"].asInt() != getRound()) part = ValueMap{{"round", getRound()}};
    return part;
}

Value describeBets(ServerCall& call) {
    const Value& placed = getOwnPart(call)["bets"];
    ValueList bets;
    // The game gets kBets entries in any case; a place without a bet is filled with an undecided
    // one for nobody.
    for (int index = 0; index < kBets; ++index) {
        const Value& bet = memberOf(placed, std::to_string(index));
        bets.push_back(bet.isNone() ? ValueMap{{"recordId", ""}, {"isRight", kUndecided}} : bet);
    }
    return bets;
}

bool hasJoined(ServerCall& call) {
    return memberOf(getRounds(call), std::to_string(getRound())).asMap().contains(call.account());
}

Value describeSchedule(ServerCall& call) {
    ValueList matches;
    const WorldMatchRound round = findRound(call);
    for (const Match& match : round.bracket) matches.push_back(describe(call, round, match));
    // 1 for who has joined, 0 while one still can, and 2 when it is too late.
    const int joinType = hasJoined(call) ? 1 : getPhase() == Registration ? 0 : 2;
    // In spite of its name, "nextScheduleLeftTime" holds the moment at which the present phase
    // ends and not the seconds left.
    return ValueMap{{"curPhase", static_cast<int>(getPhase())},
                    {"joinType", joinType},
                    {"nextScheduleLeftTime", getPhaseStart() + WorldMatchRound::kPhaseSeconds},
                    {"matchDataVec", matches}};
}

Value describeOwnFights(ServerCall& call) {
    const int self = findRound(call).findPlayer(call.account());
    const ValueList fights = describeFights(call, [self](const Match& match) {
        // Only phases that are over, so that the player does not learn a result before its fight
        // has been shown.
        return match.phase < getPhase() && (match.one == self || match.two == self);
    });
    return ValueMap{{"startTime", 0}, {"interval", 0}, {"matchMsgVec", fights}};
}

void tellInfo(ServerCall& call) {
    ValueList history;
    // Played anew from its stored entrants, which is why kPastRounds spares the last round before
    // today.
    const WorldMatchRound lastRound = findRound(call, getRound() - 1);
    for (const int player : lastRound.getStandings())
        history.push_back(describe(call, lastRound.fighters[player].account));
    // The match number counts from 1 and begins again after kInADay rounds.
    call.reply = ValueMap{{"matchNumber", 1 + getRound() % WorldMatchRound::kInADay},
                          {"betNumList", ValueList(kStakes.begin(), kStakes.end())},
                          {"scheduleData", describeSchedule(call)},
                          {"matchRecordData", describePresentFights(call)},
                          {"selfMatchRecordData", describeOwnFights(call)},
                          {"guessRecordDataVec", describeBets(call)},
                          {"historyInfoVec", history}};
}

void tellPhase(ServerCall& call) {
    // The same parts as in tellInfo(), but under keys that begin with a capital letter.
    call.reply = ValueMap{{"ScheduleData", describeSchedule(call)},
                          {"MatchRecordData", describePresentFights(call)},
                          {"SelfMatchRecordData", describeOwnFights(call)}};
}

void tellBets(ServerCall& call) {
    call.reply = ValueMap{{"GuessRecordDataVec", describeBets(call)}, {"curCopper", call.player()["copper"]}};
}

// A match of yesterday is paid first.
void join(ServerCall& call) {
    if (getPhase() != Registration) throw Refusal{ReturnCodes::RET_NOT_OK};
    // Must come before the day is overwritten below: kPrizes skips who has joined today, and the
    // prize of the earlier day would be lost.
    Settlement::settleAll(call);
    // Joining again in the same phase only renews the strength.
    getRounds(call)[std::to_string(getRound())][call.account()] = getStrength(call);
    call.player()["congressDay"] = today();
}

void takeBet(ServerCall& call) {
    const PhaseTraits phase = traitsOf(getPhase());
    const int stake = call.request["index"].asInt();
    const WorldMatchRound round = findRound(call);
    const int player = findPlayer(call, round, call.request["recordId"]);
    // A phase without bets has a negative index. The phase in the request must be the present one,
    // or a bet sent just before a change would count for the wrong matches.
    if (phase.betIndex < 0 || call.request["curPhase"].asInt() != static_cast<int>(getPhase()))
        throw Refusal{ReturnCodes::RET_NOT_OK};
    // The candidate check also covers a record id that nobody in the round has, for which the
    // index lies behind the last fighter.
    if (stake < 1 || stake > std::ssize(kStakes) || !round.isCandidate(getPhase(), player))
        throw Refusal{ReturnCodes::RET_DATA_ERROR};

    // Each phase has one place, so a second bet in the same phase finds it taken and is refused
    // before anything is paid.
    Value& bet = getOwnPart(call)["bets"][std::to_string(phase.betIndex)];
    if (!bet.isNone()) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    pay(call.player()["copper"], kStakes[stake - 1], ReturnCodes::RET_NOT_ENOUGH_SILVER);
    // The whole description is kept with the bet: settleBets() needs the record id to find the
    // player again and the name for its mail.
    bet = describe(call, round.fighters[player].account);
    merge(bet, ValueMap{{"curPhase", call.request["curPhase"]},
                        {"betNumber", kStakes[stake - 1]},
                        {"isRight", kUndecided}});
    tellBets(call);
}

const ServerFunctions kFunctions{
    {"congressInfo", tellInfo},
    {"congressPhaseInfo", tellPhase},
    {"congressMyRaceLog", [](ServerCall& call) { call.reply["MatchRecordData"] = describeOwnFights(call); }},
    {"congressBettingLog", tellBets},
    {"congressRegister", join},
    {"congressBetting", takeBet},
    {"after congress", payLeftBets},
};

}  // namespace

}  // namespace Orvanta
