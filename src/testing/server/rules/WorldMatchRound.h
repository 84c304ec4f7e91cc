#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Value.h"
#include "modes/pvp/worldmatch/SchedulePhase.h"

namespace Orvanta {

// The fights of one round of the world match. They follow from its number and from who has registered, so
// that a bet is settled alike at any time. Players are places among its fighters.
struct WorldMatchRound {
    static constexpr int kPhaseSeconds = 20;
    static constexpr int kSeconds = 9 * kPhaseSeconds;
    static constexpr int kInADay = 24 * 3600 / kSeconds;
    // In the bracket.
    static constexpr int kPlayers = 8;

    struct Fighter {
        std::string account;
        int strength = 0;
    };

    struct Match {
        SchedulePhase phase{};
        int one = 0;
        int two = 0;
        int winner = 0;
        std::string score;

        int loser() const { return one + two - winner; }
    };

    // `entrants` has the strength of each account that has registered. Townsfolk take the other places.
    static WorldMatchRound play(int number, const engine::Value& entrants = {});

    // One behind the last for somebody else.
    int findPlayer(const std::string& account) const;
    // The bracket, from the champion down.
    std::vector<int> getStandings() const;
    // Who isn't in the bracket shares the place behind it.
    int getRank(const std::string& account) const;
    // Whom bets can be placed on in that phase.
    bool isCandidate(SchedulePhase bettingPhase, int player) const;
    // What a right bet brings, and a wrong one 0. The surer a winner, the less: in the long run nobody gains.
    int payFor(SchedulePhase bettingPhase, int player, int stake) const;

    // The strongest first.
    std::vector<Fighter> fighters;
    std::array<Match, 2> preliminaries;
    std::array<Match, 7> bracket;
};

}  // namespace Orvanta
