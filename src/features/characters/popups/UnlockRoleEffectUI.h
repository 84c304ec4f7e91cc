#pragma once

#include "features/characters/popups/GrowthResultUI.h"

namespace Orvanta {

class CharacterData;

// Presents a character who has just joined.
class UnlockRoleEffectUI : public GrowthResultUI {
public:
    // Null without a character.
    static UnlockRoleEffectUI* create(const CharacterData* character) {
        return createObject<UnlockRoleEffectUI>(character);
    }
    using ModuleUI::init;
    bool init(const CharacterData* character);

private:
    void showWhatFollows() override { announceFriendships(); }
};

}  // namespace Orvanta
