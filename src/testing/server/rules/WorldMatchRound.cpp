/*
 * Plays a whole round at once from a number and the entrants: it ranks the fighters, runs two
 * preliminaries, then fills the bracket. Standings, ranks and bets only read that result. Players
 * are indexes into the sorted fighters, so that list must keep its order afterwards.
 */
#include "testing/server/rules/WorldMatchRound.h"

#include <algorithm>
#include <random>
#include <span>

#include "testing/Townsfolk.h"

namespace Orvanta {
namespace {

using enum SchedulePhase;
using Fighter = WorldMatchRound::Fighter;
using Match = WorldMatchRound::Match;

// The last four of them fight for two places among the eight.
constexpr int kFighters = 10;

std::vector<Fighter> listFighters(const engine::ValueMap& entrants) {
    std::vector<Fighter> fighters;
    for (const auto& [account, strength] : entrants) fighters.push_back({account, strength.asInt()});
    // Their power changes with their guild; the level never does.
    for (const Townsperson& person : kTownsfolk)
        if (std::ssize(fighters) < kFighters && !entrants.contains(person.account))
            fighters.push_back({person.account, person.level});
    // Equal strengths are ordered by account, so the same entrants give the same places.
    std::ranges::sort(fighters, std::greater(),
                      [](const Fighter& one) { return std::pair(one.strength, one.account); });
    return fighters;
}

// The span points into the round's bracket and must not outlive it.
std::span<const Match> matchesOf(const WorldMatchRound& round, SchedulePhase bettingPhase) {
    const PhaseTraits bets = traitsOf(bettingPhase);
    return std::span(round.bracket).subspan(bets.firstMatch, bets.matchCount);
}

}  // namespace

WorldMatchRound WorldMatchRound::play(int number, const engine::Value& entrants) {
    WorldMatchRound round;
    round.fighters = listFighters(entrants.asMap());
    // One generator serves all fights, and each fight draws twice. Changing the order of the calls
    // would change the later results.
    auto fight = [&, chance = std::mt19937(number)](SchedulePhase phase, int one, int two) mutable {
        const int strength = round.fighters[one].strength;
        const int both = strength + round.fighters[two].strength;
        // Strengths 30 and 10 give draws from 0 to 39; the first wins below 30, three times in
        // four.
        const bool hasOneWon = static_cast<int>(chance() % both) < strength;
        const std::string lost = std::to_string(chance() % 2);
        return Match{phase, one, two, hasOneWon ? one : two, hasOneWon ? "2:" + lost : lost + ":2"};
    };
    round.preliminaries = {fight(Preliminaries, 6, 9), fight(Preliminaries, 7, 8)};
    // These names are references, so each assignment fills the bracket itself. The final must stay
    // last for getStandings.
    auto& [first, second, third, fourth, left, right, final] = round.bracket;
    first = fight(QuarterFinals, 0, round.preliminaries[1].winner);
    second = fight(QuarterFinals, 3, 4);
    third = fight(QuarterFinals, 1, round.preliminaries[0].winner);
    fourth = fight(QuarterFinals, 5, 2);
    left = fight(SemiFinals, first.winner, second.winner);
    right = fight(SemiFinals, third.winner, fourth.winner);
    final = fight(Final, left.winner, right.winner);
    return round;
}

int WorldMatchRound::findPlayer(const std::string& account) const {
    return static_cast<int>(std::ranges::find(fighters, account, &Fighter::account) - fighters.begin());
}

// Walking back from the final lists its loser, then those of the semifinals and the quarterfinals:
// eight players in all.
std::vector<int> WorldMatchRound::getStandings() const {
    std::vector<int> players{bracket.back().winner};
    for (auto match = bracket.rbegin(); match != bracket.rend(); ++match) players.push_back(match->loser());
    return players;
}

int WorldMatchRound::getRank(const std::string& account) const {
    const std::vector<int> standings = getStandings();
    // Anyone outside the bracket is not found among the eight, which gives 9.
    return 1 + static_cast<int>(std::ranges::find(standings, findPlayer(account)) - standings.begin());
}

bool WorldMatchRound::isCandidate(SchedulePhase bettingPhase, int player) const {
    return std::ranges::any_of(matchesOf(*this, bettingPhase), [player](const Match& match) {
        return player == match.one || player == match.two;
    });
}

int WorldMatchRound::payFor(SchedulePhase bettingPhase, int player, int stake) const {
    const auto strengthOf = [this](int one) { return fighters[one].strength; };
    for (const Match& match : matchesOf(*this, bettingPhase))
        if (match.winner == player)
            return stake * (strengthOf(match.one) + strengthOf(match.two)) / strengthOf(player);
    return 0;
}

}  // namespace Orvanta
