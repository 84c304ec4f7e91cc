#pragma once

#include "features/characters/window/detail/CharDetailInfoItemNode.h"

namespace Orvanta {

// The friendship sets that a character belongs to; as high as its rows.
class CharDetailInfoItemJBNode : public CharDetailInfoItemNode {
public:
    static CharDetailInfoItemJBNode* create() { return createObject<CharDetailInfoItemJBNode>(); }
    void onRefreshCharInfo(const CharacterData& character) override;
};

}  // namespace Orvanta
