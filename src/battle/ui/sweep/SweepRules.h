#pragma once

namespace Orvanta {

// What the player has to sweep one stage with, and how many rounds that is good for.
struct SweepRules {
    static constexpr int kManyRounds = 10;

    enum class Verdict { go, noTickets, noEnergy, noEntries, nothing };

    // Fewer than wanted when tickets, entries or energy don't last; never 0 for lack of entries alone.
    int roundsFor(int wanted) const;
    Verdict judge(int rounds) const;

    int tickets = 0;
    int energy = 0;
    int energyPerRound = 0;
    // Hard stages and coin stages can be entered only so often a day.
    bool isLimited = false;
    int remainEnterTimes = -1;
};

}  // namespace Orvanta
