#pragma once

#include "features/characters/window/detail/CharDetailInfoItemNode.h"

namespace Orvanta {

// Who a character is; as high as its text.
class CharDetailInfoItemLZNode : public CharDetailInfoItemNode {
public:
    static CharDetailInfoItemLZNode* create() { return createObject<CharDetailInfoItemLZNode>(); }
    void onRefreshCharInfo(const CharacterData& character) override;
};

}  // namespace Orvanta
