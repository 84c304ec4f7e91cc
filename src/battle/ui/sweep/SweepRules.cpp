/*
 * Works out how many rounds the tickets, entries and energy allow, and which shortage stands in
 * the way.
 */
#include "battle/ui/sweep/SweepRules.h"

namespace Orvanta {

int SweepRules::roundsFor(int wanted) const {
    int rounds = std::min(tickets, wanted);
    // Stays at 1 so that judge can answer noEntries: 3 tickets and 0 entries give 1 round, if the
    // energy covers it.
    if (isLimited && remainEnterTimes < rounds) rounds = std::max(remainEnterTimes, 1);
    if (energy > 0 && std::int64_t{rounds} * energyPerRound > energy) rounds = energy / energyPerRound;
    return rounds;
}

SweepRules::Verdict SweepRules::judge(int rounds) const {
    const std::int64_t cost = std::int64_t{rounds} * energyPerRound;
    // Zero rounds never pass: 5 energy at 6 a round makes roundsFor answer 0, and with tickets at
    // hand the verdict is noEnergy.
    if (cost >= 1 && energy >= cost)
        return isLimited && remainEnterTimes < rounds ? Verdict::noEntries : Verdict::go;
    if (tickets < 1) return Verdict::noTickets;
    return energy - cost < energyPerRound ? Verdict::noEnergy : Verdict::nothing;
}

}  // namespace Orvanta
