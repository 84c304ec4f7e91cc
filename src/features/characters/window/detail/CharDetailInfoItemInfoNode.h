#pragma once

#include "features/characters/window/detail/CharDetailInfoItemNode.h"

namespace Orvanta {

// A character's power, rarity and four properties.
class CharDetailInfoItemInfoNode : public CharDetailInfoItemNode {
public:
    static CharDetailInfoItemInfoNode* create() { return createObject<CharDetailInfoItemInfoNode>(); }
    void onRefreshCharInfo(const CharacterData& character) override;
};

}  // namespace Orvanta
