#pragma once

#include "features/characters/popups/GrowthResultUI.h"

namespace Orvanta {

class ItemBoxWithText;

// Celebrates a character's new rarity.
class CharAdvanceRarityUI : public GrowthResultUI {
public:
    static CharAdvanceRarityUI* create() { return createObject<CharAdvanceRarityUI>(); }
    bool init() override;

    // Nothing for a character that is missing or has never advanced.
    void playWithCharDataId(int instanceId, int powerBefore, int powerAfter);

private:
    void _startFadeActions();

    Armature* m_successArm = nullptr;
    Armature* m_headArm = nullptr;
    ItemBoxWithText* m_head = nullptr;
    ItemBoxWithText* m_formerHead = nullptr;
    Node* m_arrow = nullptr;
};

}  // namespace Orvanta
