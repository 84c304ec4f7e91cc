#include "features/characters/window/detail/CharDetailInfoItemSkillNode.h"

#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "features/characters/collection/ShownSkills.h"
#include "record/types/CharacterData.h"

namespace Orvanta {

void CharDetailInfoItemSkillNode::onRefreshCharInfo(const CharacterData& character) {
    const CharacterEntInfo* kind =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    if (!kind) return;
    showSkillCells(*this, *kind);
    int place = 0;
    for (const SkillCompositeInfo* skill : getShownSkills(*kind)) {
        Node* cell = getChildByName("skill-" + std::to_string(++place) + "-node");
        if (!cell) continue;
        const ChildBinder children(cell);
        Node* icon = children.g<Node*>("icon-sprite");
        scaleToFit(icon, icon->getContentSize(), {50, 50});
        children.g<Label*>("lvl-label")
            ->setString(std::to_string(character.getSkillLevelById(skill->SkillName)));
    }
}

}  // namespace Orvanta
