#include "stages/modes/TeamLevelWatch.h"

#include "features/characters/popups/TeamLevelUpLayer.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"

namespace Orvanta {

TeamLevelWatch::TeamLevelWatch()
    : m_level(GameRecord::getUserLevel()),
      m_power(getLeaderPower()),
      m_energy(GameRecord::getInstance()->getEnergyNum()) {}

ModuleUI* TeamLevelWatch::celebrateRise() const {
    const TeamLevelWatch now;
    if (now.m_level <= m_level) return nullptr;
    return showWindow(TeamLevelUpLayer::create({.infoBefore = m_power,
                                                .infoAfter = now.m_power,
                                                .levelBefore = m_level,
                                                .levelAfter = now.m_level,
                                                .energyBefore = m_energy,
                                                .energyAfter = now.m_energy},
                                               nullptr),
                      4000);
}

}  // namespace Orvanta
