#pragma once

#include <array>
#include <string>
#include <vector>

#include "modes/pvp/worldmatch/SchedulePhase.h"

namespace Orvanta {

// The fights of one round of the world match. They follow from its number alone, so that a bet is settled
// alike at any time. Players are places among the townsfolk.
struct WorldMatchRound {
    // In the bracket.
    static constexpr int kPlayers = 8;

    struct Match {
        SchedulePhase phase{};
        int one = 0;
        int two = 0;
        int winner = 0;
        std::string score;

        int loser() const { return one + two - winner; }
    };

    static WorldMatchRound play(int number);

    // From the champion down.
    std::vector<int> getStandings() const;
    // Whom bets can be placed on in that phase.
    bool isCandidate(SchedulePhase bettingPhase, int player) const;
    // What a right bet brings, and a wrong one 0. The surer a winner, the less: in the long run nobody gains.
    int payFor(SchedulePhase bettingPhase, int player, int stake) const;

    std::array<Match, 2> preliminaries;
    std::array<Match, 7> bracket;
};

}  // namespace Orvanta
