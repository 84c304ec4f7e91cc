#include "record/EnergyClock.h"

#include "core/base/ClampedNumbers.h"
#include "player/time/secondsUntil.h"
#include "player/time/takeRefill.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget([] { EnergyClock::deleteInstance(); });

}  // namespace

int EnergyClock::getSecondsToNext() const {
    return m_nextTime > 0 ? std::max(secondsUntil(m_nextTime), 0) : static_cast<int>(m_nextTime);
}

void EnergyClock::setSecondsToNext(int seconds) {
    m_nextTime = seconds > 0 ? NetWorkTime::getTime() + seconds : 0;
}

void EnergyClock::restore() {
    if (m_nextTime < 0) return;
    GameRecord& record = *GameRecord::getInstance();
    const int missing = clampToInt(std::int64_t{GameRecord::getMaxEnergyNum()} - record.getEnergyNum());
    const int period = std::max(GameRecord::getEnergyTimePerOneEnergy(), 1);
    if (missing > 0 && m_nextTime == 0) m_nextTime = NetWorkTime::getTime() + period;
    if (const int points = takeRefill(m_nextTime, missing, period)) record.addEnergy(points);
}

}  // namespace Orvanta
