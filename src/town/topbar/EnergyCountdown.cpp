#include "town/topbar/EnergyCountdown.h"

#include "record/EnergyClock.h"
#include "record/GameRecord.h"

namespace Orvanta {

EnergyCountdown EnergyCountdown::read() {
    const GameRecord& record = *GameRecord::getInstance();
    const int missing = GameRecord::getMaxEnergyNum() - record.getEnergyNum();
    const int toNext = EnergyClock::getInstance()->getSecondsToNext() - 1;
    if (missing < 1 || toNext < 0) return {};
    return {toNext, toNext + (missing - 1) * GameRecord::getEnergyTimePerOneEnergy()};
}

}  // namespace Orvanta
