#include "testing/server/rules/WorldMatchRound.h"

#include <algorithm>
#include <random>
#include <span>

#include "testing/Townsfolk.h"

namespace Orvanta {
namespace {

using enum SchedulePhase;
using Match = WorldMatchRound::Match;

// Their power changes with their guild; this never does.
int strengthOf(int player) {
    return kTownsfolk.at(player).level;
}

Match fight(std::mt19937& chance, SchedulePhase phase, int one, int two) {
    const bool hasOneWon = static_cast<int>(chance() % (strengthOf(one) + strengthOf(two))) < strengthOf(one);
    const std::string lost = std::to_string(chance() % 2);
    return {phase, one, two, hasOneWon ? one : two, hasOneWon ? "2:" + lost : lost + ":2"};
}

std::span<const Match> matchesOf(const WorldMatchRound& round, SchedulePhase bettingPhase) {
    const PhaseTraits bets = traitsOf(bettingPhase);
    return std::span(round.bracket).subspan(bets.firstMatch, bets.matchCount);
}

}  // namespace

WorldMatchRound WorldMatchRound::play(int number) {
    std::mt19937 chance(number);
    WorldMatchRound round;
    // The last four fight for two places among the eight.
    round.preliminaries = {fight(chance, Preliminaries, 6, 9), fight(chance, Preliminaries, 7, 8)};
    auto& [first, second, third, fourth, left, right, final] = round.bracket;
    first = fight(chance, QuarterFinals, 0, round.preliminaries[1].winner);
    second = fight(chance, QuarterFinals, 3, 4);
    third = fight(chance, QuarterFinals, 1, round.preliminaries[0].winner);
    fourth = fight(chance, QuarterFinals, 5, 2);
    left = fight(chance, SemiFinals, first.winner, second.winner);
    right = fight(chance, SemiFinals, third.winner, fourth.winner);
    final = fight(chance, Final, left.winner, right.winner);
    return round;
}

std::vector<int> WorldMatchRound::getStandings() const {
    std::vector<int> players{bracket.back().winner};
    for (auto match = bracket.rbegin(); match != bracket.rend(); ++match) players.push_back(match->loser());
    return players;
}

bool WorldMatchRound::isCandidate(SchedulePhase bettingPhase, int player) const {
    return std::ranges::any_of(matchesOf(*this, bettingPhase), [player](const Match& match) {
        return player == match.one || player == match.two;
    });
}

int WorldMatchRound::payFor(SchedulePhase bettingPhase, int player, int stake) const {
    for (const Match& match : matchesOf(*this, bettingPhase))
        if (match.winner == player)
            return stake * (strengthOf(match.one) + strengthOf(match.two)) / strengthOf(player);
    return 0;
}

}  // namespace Orvanta
