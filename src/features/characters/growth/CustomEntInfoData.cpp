/*
 * Finds out which kind of entity an id names, and whether the player has one. The first of three
 * table lookups to succeed sets its pointer, and the getters pick their answer by the pointer that
 * is set. Both searches run once and remember failure too, so a new object is needed to see later
 * changes.
 */
#include "features/characters/growth/CustomEntInfoData.h"

#include "config/ConfigDataManager.h"
#include "features/characters/collection/EntBagData.h"
#include "features/equipment/tooltips/RewardTooltipNode.h"

namespace Orvanta {

bool CustomEntInfoData::detect() {
    // The flag is set before the search, so an unknown id isn't searched again.
    if (std::exchange(m_isDetected, true)) return _valid();
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    m_aid = config.getAidEntInfoById(m_id);
    // Each later table is asked only while nothing is found, so at most one pointer is set.
    if (!_valid()) m_policyEnt = config.getPolicyEntInfoById(m_id);
    if (!_valid()) m_character = config.getCharacterEntInfoById(m_id);
    return _valid();
}

bool CustomEntInfoData::haveInstance() {
    if (!std::exchange(m_isInstanceDetected, true)) _detectInstance();
    return m_instanceId >= 0;
}

void CustomEntInfoData::_detectInstance() {
    // detect must come first, since getRoleType depends on its pointers; an unknown id keeps -1.
    if (detect()) m_instanceId = EntBagData::find(getRoleType(), m_id).m_instanceId;
}

std::string CustomEntInfoData::getIcon() const {
    if (m_aid) return m_aid->visual.HeadIcon;
    if (m_policyEnt) return m_policyEnt->HeadIcon;
    return m_character ? m_character->visual.HeadIcon : "";
}

int CustomEntInfoData::getRarity() const {
    if (m_aid) return m_aid->Rarity;
    if (m_policyEnt) return m_policyEnt->Rarity;
    return m_character ? m_character->visual.Rarity : 0;
}

ItemType CustomEntInfoData::getRoleType() const {
    if (m_aid) return ItemType::AidRole;
    if (m_policyEnt) return ItemType::PolicyRole;
    return m_character ? ItemType::PlayRole : static_cast<ItemType>(-1);
}

void CustomEntInfoData::applyTooltip(RewardTooltipNode* tooltip) const {
    if (m_aid) tooltip->setAidInfo(m_aid);
    if (m_policyEnt) tooltip->setPolicyEntInfo(m_policyEnt);
    if (m_character) tooltip->setCharEntInfo(m_character);
}

}  // namespace Orvanta
