// The world match. Its phases follow the clock, round and round, among eight of the townsfolk; the same ones
// always win.
#include "modes/pvp/worldmatch/SchedulePhase.h"
#include "testing/Townsfolk.h"
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/CharacterRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/Settlement.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

constexpr int kPhaseSeconds = 20;
constexpr int kRoundSeconds = 9 * kPhaseSeconds;
constexpr int kRoundsInADay = 24 * 3600 / kRoundSeconds;
// Of a phase's time, for its fights.
constexpr int kFightingSeconds = 16;
constexpr std::array kStakes{1000, 5000, 20000};
constexpr int kBets = 3;
constexpr int kNobody = -1;
constexpr int kUndecided = -1;

// Players are places among the townsfolk.
struct Match {
    SchedulePhase phase;
    int one;
    int two;
    int winner;
    const char* score;
};

using enum SchedulePhase;

constexpr std::array<Match, 4> kPreliminaries{{{Preliminaries, 6, 8, 6, "2:0"},
                                               {Preliminaries, 9, 7, 7, "1:2"},
                                               {Preliminaries, 4, 9, 4, "2:0"},
                                               {Preliminaries, 8, 5, 5, "0:2"}}};

constexpr std::array<Match, 7> kBracket{{{QuarterFinals, 0, 7, 0, "2:0"},
                                         {QuarterFinals, 3, 4, 4, "1:2"},
                                         {QuarterFinals, 1, 6, 1, "2:1"},
                                         {QuarterFinals, 5, 2, 2, "0:2"},
                                         {SemiFinals, 0, 4, 0, "2:0"},
                                         {SemiFinals, 1, 2, 2, "1:2"},
                                         {Final, 0, 2, 0, "2:1"}}};

// From the champion down.
constexpr std::array kStandings{0, 2, 1, 4, 3, 5, 6, 7};

int getRound() {
    return serverTime() / kRoundSeconds;
}

int getPhaseStart() {
    return serverTime() - serverTime() % kPhaseSeconds;
}

SchedulePhase getPhase() {
    return SchedulePhase{1 + serverTime() % kRoundSeconds / kPhaseSeconds};
}

std::string idOf(int person) {
    return person == kNobody ? "" : std::string("congress_") + kTownsfolk.at(person).account;
}

Value describe(int person) {
    constexpr int kPowerPerLevel = 210;
    if (person == kNobody) return ValueMap{{"recordId", ""}, {"name", ""}, {"iconIndex", -1}, {"power", -1}};
    const Townsperson& player = kTownsfolk.at(person);
    return ValueMap{{"recordId", idOf(person)},
                    {"name", player.name},
                    {"iconIndex", player.headIcon},
                    {"power", player.level * kPowerPerLevel}};
}

// Its players are known from the phase of the bets on it, its result from the phase after it.
Value describe(const Match& match) {
    const bool isKnown = static_cast<int>(getPhase()) + 1 >= static_cast<int>(match.phase);
    const bool isDecided = getPhase() > match.phase;
    return ValueMap{{"playerInfoOne", describe(isKnown ? match.one : kNobody)},
                    {"playerInfoTwo", describe(isKnown ? match.two : kNobody)},
                    {"winRecordId", idOf(isDecided ? match.winner : kNobody)},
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

Value describePresentFights() {
    ValueList fights;
    for (const Match& match : getPhase() == Preliminaries ? std::span<const Match>(kPreliminaries) : kBracket)
        if (match.phase == getPhase())
            fights.push_back(describeFight(fights.size(), match.phase, describe(match.one),
                                           describe(match.two), match.winner == match.one));
    const int interval = kFightingSeconds / std::max(static_cast<int>(fights.size()), 2);
    return ValueMap{{"startTime", getPhaseStart()}, {"interval", interval}, {"matchMsgVec", fights}};
}

bool isWinnerIn(const PhaseTraits& bets, const std::string& recordId) {
    return std::ranges::any_of(std::span(kBracket).subspan(bets.firstMatch, bets.matchCount),
                               [&](const Match& match) { return idOf(match.winner) == recordId; });
}

// A right bet comes back twice, by mail: that also reaches who has left the match.
void settleBets(Value& player, Value& part) {
    for (int index = 0; index < kBets; ++index) {
        if (memberOf(part["bets"], std::to_string(index)).isNone()) continue;
        Value& bet = part["bets"][std::to_string(index)];
        const int phase = bet["curPhase"].asInt();
        const bool isOver = part["round"].asInt() != getRound() || static_cast<int>(getPhase()) > phase + 1;
        if (!isOver || bet["isRight"].asInt() != kUndecided) continue;
        const bool isRight = isWinnerIn(traitsOf(SchedulePhase{phase}), bet["recordId"].asString());
        bet["isRight"] = isRight ? 1 : 0;
        if (isRight)
            sendMail(player,
                     {"A right bet", bet["name"].asString() + " has won, and so have you.", "The world match",
                      "Copper_Coin:" + std::to_string(2 * bet["betNumber"].asInt())});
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
    const int rank = static_cast<int>(kStandings.size()) + 1;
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
    for (const Match& match : kBracket) matches.push_back(describe(match));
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
        Value& player = call.player();
        const Value self = ValueMap{{"recordId", player["record_id"]},
                                    {"name", player["recordName"]},
                                    {"iconIndex", player["playerHeadIconIdx"].asInt()},
                                    {"power", getTeamPower(player)}};
        fights = {describeFight(0, Preliminaries, self, describe(9), true),
                  describeFight(1, Preliminaries, self, describe(0), false)};
    }
    return ValueMap{{"startTime", 0}, {"interval", 0}, {"matchMsgVec", fights}};
}

void tellInfo(ServerCall& call) {
    ValueList history;
    for (const int person : kStandings) history.push_back(describe(person));
    call.reply = ValueMap{{"matchNumber", 1 + getRound() % kRoundsInADay},
                          {"betNumList", ValueList(kStakes.begin(), kStakes.end())},
                          {"scheduleData", describeSchedule(call)},
                          {"matchRecordData", describePresentFights()},
                          {"selfMatchRecordData", describeOwnFights(call)},
                          {"guessRecordDataVec", describeBets(call)},
                          {"historyInfoVec", history}};
}

void tellPhase(ServerCall& call) {
    call.reply = ValueMap{{"ScheduleData", describeSchedule(call)},
                          {"MatchRecordData", describePresentFights()},
                          {"SelfMatchRecordData", describeOwnFights(call)}};
}

void tellBets(ServerCall& call) {
    call.reply = ValueMap{{"GuessRecordDataVec", describeBets(call)}, {"curCopper", call.player()["copper"]}};
}

void join(ServerCall& call) {
    if (getPhase() != Registration) throw Refusal{ReturnCodes::RET_NOT_OK};
    getOwnPart(call)["hasJoined"] = true;
    call.player()["congressDay"] = today();
}

void takeBet(ServerCall& call) {
    const PhaseTraits phase = traitsOf(getPhase());
    const int stake = call.request["index"].asInt();
    if (phase.betIndex < 0 || call.request["curPhase"].asInt() != static_cast<int>(getPhase()))
        throw Refusal{ReturnCodes::RET_NOT_OK};
    if (stake < 1 || stake > std::ssize(kStakes)) throw Refusal{ReturnCodes::RET_DATA_ERROR};

    Value& bet = getOwnPart(call)["bets"][std::to_string(phase.betIndex)];
    if (!bet.isNone()) throw Refusal{ReturnCodes::RET_NOT_ENOUGH_TIMES};
    pay(call.player()["copper"], kStakes[stake - 1], ReturnCodes::RET_NOT_ENOUGH_SILVER);
    bet = call.request;
    merge(bet, ValueMap{{"betNumber", kStakes[stake - 1]}, {"isRight", kUndecided}});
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
