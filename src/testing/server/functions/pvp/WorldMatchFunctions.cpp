// The world match among the townsfolk. Its phases follow the clock, round and round.
#include "modes/pvp/worldmatch/SchedulePhase.h"
#include "testing/Townsfolk.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"
#include "testing/server/rules/WorldMatchRound.h"

namespace Orvanta {

namespace {

using enum SchedulePhase;
using Match = WorldMatchRound::Match;

constexpr int kPhaseSeconds = 20;
constexpr int kRoundSeconds = 9 * kPhaseSeconds;
constexpr int kRoundsInADay = 24 * 3600 / kRoundSeconds;
// Of a phase's time, for its fights.
constexpr int kFightingSeconds = 16;
constexpr std::array kStakes{1000, 5000, 20000};
constexpr int kBets = 3;
constexpr int kUndecided = -1;

int getRound() {
    return serverTime() / kRoundSeconds;
}

int getPhaseStart() {
    return serverTime() - serverTime() % kPhaseSeconds;
}

SchedulePhase getPhase() {
    return SchedulePhase{1 + serverTime() % kRoundSeconds / kPhaseSeconds};
}

Value describe(ServerCall& call, const std::string& account) {
    ValueMap player = describePlayer(call, account);
    return ValueMap{{"recordId", call.playerOf(account)["record_id"]},
                    {"name", player["name"]},
                    {"iconIndex", player["icon"].asInt()},
                    {"power", player["power"]}};
}

Value describe(ServerCall& call, int person) {
    return describe(call, kTownsfolk.at(person).account);
}

// Its players are known from the phase of the bets on it, its result from the phase after it.
Value describe(ServerCall& call, const Match& match) {
    const Value nobody = ValueMap{{"recordId", ""}, {"name", ""}, {"iconIndex", -1}, {"power", -1}};
    const bool isKnown = static_cast<int>(getPhase()) + 1 >= static_cast<int>(match.phase);
    const bool isDecided = getPhase() > match.phase;
    return ValueMap{{"playerInfoOne", isKnown ? describe(call, match.one) : nobody},
                    {"playerInfoTwo", isKnown ? describe(call, match.two) : nobody},
                    {"winRecordId", isDecided ? describe(call, match.winner)["recordId"] : ""},
                    {"score", isDecided ? match.score : ""}};
}

const char* nameOf(SchedulePhase phase) {
    return phase == Final           ? "Final"
           : phase == SemiFinals    ? "Semi-finals"
           : phase == QuarterFinals ? "Quarter-finals"
                                    : "Preliminaries";
}

Value describeFight(std::size_t index, SchedulePhase phase, const Value& one, const Value& two,
                    bool hasOneWon) {
    return ValueMap{{"turns", nameOf(phase)},
                    {"desc", "Fight " + std::to_string(index + 1)},
                    {"playerInfoOne", one},
                    {"playerInfoTwo", two},
                    {"winTag", hasOneWon ? 0 : 1}};
}

Value describePresentFights(ServerCall& call) {
    const WorldMatchRound round = WorldMatchRound::play(getRound());
    ValueList fights;
    for (const Match& match :
         getPhase() == Preliminaries ? std::span<const Match>(round.preliminaries) : round.bracket)
        if (match.phase == getPhase())
            fights.push_back(describeFight(fights.size(), match.phase, describe(call, match.one),
                                           describe(call, match.two), match.winner == match.one));
    const int interval = kFightingSeconds / std::max(static_cast<int>(fights.size()), 2);
    return ValueMap{{"startTime", getPhaseStart()}, {"interval", interval}, {"matchMsgVec", fights}};
}

// The place among the townsfolk; one behind them for somebody else.
int findPerson(const std::string& recordId) {
    const auto person = std::ranges::find(kTownsfolk, accountOfRecordId(recordId), &Townsperson::account);
    return static_cast<int>(person - kTownsfolk.begin());
}

// By mail: that also reaches who has left the match.
void settleBets(Value& player, Value& part) {
    for (int index = 0; index < kBets; ++index) {
        if (memberOf(part["bets"], std::to_string(index)).isNone()) continue;
        Value& bet = part["bets"][std::to_string(index)];
        const SchedulePhase phase{bet["curPhase"].asInt()};
        const int round = part["round"].asInt();
        const bool isOver = round != getRound() || static_cast<int>(getPhase()) > static_cast<int>(phase) + 1;
        if (!isOver || bet["isRight"].asInt() != kUndecided) continue;
        const int copper = WorldMatchRound::play(round).payFor(phase, findPerson(bet["recordId"].asString()),
                                                               bet["betNumber"].asInt());
        bet["isRight"] = copper > 0 ? 1 : 0;
        if (copper > 0)
            sendMail(player, {"A right bet", bet["name"].asString() + " has won, and so have you.",
                              "The world match", "Copper_Coin:" + std::to_string(copper)});
    }
}

void payLeftBets(ServerCall& call) {
    const bool hasPlayer = !call.wealthBefore.isNone();
    if (hasPlayer && call.player().asMap().contains("congress"))
        settleBets(call.player(), call.player()["congress"]);
}

// Who registers ends behind the eight of the bracket. Of all rounds of a day one pays.
const Settlement kPrizes([](ServerCall& call, const std::string& account) {
    Value& player = call.playerOf(account);
    const Value joinedDay = memberOf(player, "congressDay");
    if (joinedDay.isNone() || joinedDay.asInt() == today()) return;
    eraseMember(player, "congressDay");
    const int rank = WorldMatchRound::kPlayers + 1;
    sendMail(player, {"World match", "It is over, and you came in as number " + std::to_string(rank) + ".",
                      "The world match", Settlement::findPrize("data/wulinMeeting/wulinreward.json", rank)});
});

// The player's registration and bets in the present round.
Value& getOwnPart(ServerCall& call) {
    Value& part = call.player()["congress"];
    settleBets(call.player(), part);
    if (part["round"].asInt() != getRound()) part = ValueMap{{"round", getRound()}};
    return part;
}

Value describeBets(ServerCall& call) {
    const Value& placed = getOwnPart(call)["bets"];
    ValueList bets;
    for (int index = 0; index < kBets; ++index) {
        const Value& bet = memberOf(placed, std::to_string(index));
        bets.push_back(bet.isNone() ? ValueMap{{"recordId", ""}, {"isRight", kUndecided}} : bet);
    }
    return bets;
}

Value describeSchedule(ServerCall& call) {
    ValueList matches;
    for (const Match& match : WorldMatchRound::play(getRound()).bracket)
        matches.push_back(describe(call, match));
    const int joinType = getOwnPart(call)["hasJoined"].asBool() ? 1 : getPhase() == Registration ? 0 : 2;
    return ValueMap{{"curPhase", static_cast<int>(getPhase())},
                    {"joinType", joinType},
                    {"nextScheduleLeftTime", getPhaseStart() + kPhaseSeconds},
                    {"matchDataVec", matches}};
}

// Who registers wins one preliminary, and loses the next.
Value describeOwnFights(ServerCall& call) {
    ValueList fights;
    if (getOwnPart(call)["hasJoined"].asBool() && getPhase() > Preliminaries) {
        const Value self = describe(call, call.account());
        const auto [first, second] = WorldMatchRound::play(getRound()).preliminaries;
        fights = {describeFight(0, Preliminaries, self, describe(call, first.loser()), true),
                  describeFight(1, Preliminaries, self, describe(call, second.winner), false)};
    }
    return ValueMap{{"startTime", 0}, {"interval", 0}, {"matchMsgVec", fights}};
}

void tellInfo(ServerCall& call) {
    ValueList history;
    for (const int person : WorldMatchRound::play(getRound() - 1).getStandings())
        history.push_back(describe(call, person));
    call.reply = ValueMap{{"matchNumber", 1 + getRound() % kRoundsInADay},
                          {"betNumList", ValueList(kStakes.begin(), kStakes.end())},
                          {"scheduleData", describeSchedule(call)},
                          {"matchRecordData", describePresentFights(call)},
                          {"selfMatchRecordData", describeOwnFights(call)},
                          {"guessRecordDataVec", describeBets(call)},
                          {"historyInfoVec", history}};
}

void tellPhase(ServerCall& call) {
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
    Settlement::settleAll(call);
    getOwnPart(call)["hasJoined"] = true;
    call.player()["congressDay"] = today();
}

void takeBet(ServerCall& call) {
    const PhaseTraits phase = traitsOf(getPhase());
    const int stake = call.request["index"].asInt();
    const int person = findPerson(call.request["recordId"].asString());
    if (phase.betIndex < 0 || call.request["curPhase"].asInt() != static_cast<int>(getPhase()))
        throw Refusal{ReturnCodes::RET_NOT_OK};
    if (stake < 1 || stake > std::ssize(kStakes) ||
        !WorldMatchRound::play(getRound()).isCandidate(getPhase(), person))
        throw Refusal{ReturnCodes::RET_DATA_ERROR};

    Value& bet = getOwnPart(call)["bets"][std::to_string(phase.betIndex)];
    if (!bet.isNone()) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    pay(call.player()["copper"], kStakes[stake - 1], ReturnCodes::RET_NOT_ENOUGH_SILVER);
    bet = describe(call, person);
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
