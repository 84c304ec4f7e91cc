#pragma once

#include "features/characters/window/detail/CharDetailInfoItemNode.h"

namespace Orvanta {

// A character's skills with their levels.
class CharDetailInfoItemSkillNode : public CharDetailInfoItemNode {
public:
    static CharDetailInfoItemSkillNode* create() { return createObject<CharDetailInfoItemSkillNode>(); }
    void onRefreshCharInfo(const CharacterData& character) override;
};

}  // namespace Orvanta
