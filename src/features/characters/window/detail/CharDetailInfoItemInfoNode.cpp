#include "features/characters/window/detail/CharDetailInfoItemInfoNode.h"

#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/window/PropertyLines.h"
#include "record/types/CharacterData.h"

namespace Orvanta {

void CharDetailInfoItemInfoNode::onRefreshCharInfo(const CharacterData& character) {
    const PropertyLines lines{*this, ":  "};
    lines.show("power-richlabel", "Power", std::to_string(character.getVisualBattlePoint()));
    lines.showProperties(character);
    const CharAdvanceRarityCfg& level = *CharAdvanceRarityMgr::getInstance()->getCurAdvanceLvCfg(character);
    lines.show(
        "pz-richlabel", "id_zz",
        getRarityColorName(level.rarity) + (level.spotNum >= 1 ? "+" + std::to_string(level.spotNum) : ""));
}

}  // namespace Orvanta
