#include "features/characters/window/detail/CharDetailInfoItemLZNode.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "record/types/CharacterData.h"

namespace Orvanta {

void CharDetailInfoItemLZNode::onRefreshCharInfo(const CharacterData& character) {
    const CharacterEntInfo* kind =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    auto* label = ChildBinder(this).g<OrvantaRichLabel*>("desc-label");
    label->setString(kind ? localized(kind->visual.Intro) : "");
    setContentSize(label->getBoundingBox().size);
}

}  // namespace Orvanta
