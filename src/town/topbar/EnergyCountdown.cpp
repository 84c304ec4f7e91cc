#include "town/topbar/EnergyCountdown.h"

#include "record/GameRecord.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {
namespace {

int getMissingEnergy() {
    return GameRecord::getMaxEnergyNum() - GameRecord::getInstance()->getEnergyNum();
}

int countDown(int& seconds) {
    return seconds < 1 ? -1 : --seconds;
}

}  // namespace

EnergyCountdown::EnergyCountdown() : m_toNext(TopFrameNode::getInstance()->m_energySecondsLeft) {
    if (getMissingEnergy() > 0)
        m_toFull = m_toNext + (getMissingEnergy() - 1) * GameRecord::getEnergyTimePerOneEnergy();
}

EnergyCountdown::Seconds EnergyCountdown::tick() {
    const Seconds shown{countDown(m_toNext), countDown(m_toFull)};
    if (shown.toNext == 0) {
        TopFrameNode::getInstance()->refreshEnergyNum();
        m_toNext = m_toFull > 0 ? GameRecord::getEnergyTimePerOneEnergy() : -1;
    }
    return shown;
}

}  // namespace Orvanta
