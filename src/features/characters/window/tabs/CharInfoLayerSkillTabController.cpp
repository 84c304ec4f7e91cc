/*
 * Places a skill list for the character in the node bound at startup, then ties it to the window's
 * guide. Without a list there is nothing to tie.
 */
#include "features/characters/window/tabs/CharInfoLayerSkillTabController.h"

#include "features/characters/skills/SkillListNode.h"
#include "features/characters/window/CharInfoLayer.h"
#include "record/types/CharacterData.h"

namespace Orvanta {

void CharInfoLayerSkillTabController::onStartup() {
    bindChildren(&m_panel, {bind("skillNode", m_place)});
}

void CharInfoLayerSkillTabController::show(const CharacterData& character) {
    SkillListNode* list =
        SkillListNode::showIn(*m_place, character.m_saveInstanceId, SkillListType::CharacterWindow);
    if (!list) return;
    list->attachToGuideParent(m_owner.m_parentGuideHelper);
    // One callback serves single and automatic upgrades, so the window's numbers are refreshed
    // after both.
    list->m_skillUpgradedCallback = list->m_autoUpgradedCallback = [this] { m_owner.refreshNumbers(); };
}

}  // namespace Orvanta
