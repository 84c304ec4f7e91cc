/*
 * Derives both countdowns from the energy record and clock.
 */
#include "town/topbar/EnergyCountdown.h"

#include "core/base/ClampedNumbers.h"
#include "record/EnergyClock.h"
#include "record/GameRecord.h"

namespace Orvanta {

EnergyCountdown EnergyCountdown::read() {
    const GameRecord& record = *GameRecord::getInstance();
    const int missing = clampedDifference(GameRecord::getMaxEnergyNum(), record.getEnergyNum());
    const int toNext = clampedDifference(EnergyClock::getInstance()->getSecondsToNext(), 1);
    // Full energy or no running second leaves both at -1.
    if (missing < 1 || toNext < 0) return {};
    // With 3 missing, 100 seconds left and 300 per point: 99 and 99 + 2 * 300 = 699.
    return {toNext, clampedSum(toNext, clampedProduct(missing - 1, GameRecord::getEnergyTimePerOneEnergy()))};
}

}  // namespace Orvanta
