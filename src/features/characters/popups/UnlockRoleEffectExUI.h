/*
 * Declares a result window with one entry point per kind of entity; both pass their ItemType and
 * info id to playWith, which does the filling and starts the animation.
 */
#pragma once

#include "features/characters/collection/EntBagData.h"
#include "features/characters/popups/GrowthResultUI.h"

namespace Orvanta {

class OrvantaRichLabel;

// Presents an aid or a formation entity that the player has just made.
class UnlockRoleEffectExUI : public GrowthResultUI {
public:
    static UnlockRoleEffectExUI* create() { return createObject<UnlockRoleEffectExUI>(); }
    bool init() override;

    void playWithAidEnt(const std::string& infoId) { playWith(ItemType::AidRole, infoId); }
    void playWithPolicyEnt(const std::string& infoId) { playWith(ItemType::PolicyRole, infoId); }
    void playWith(ItemType type, const std::string& infoId);

private:
    // Fills in the base class's hook for the next step, which here is the friendships.
    void showWhatFollows() override { announceFriendships(); }
    void _startFadeActions();

    Armature* m_successArm = nullptr;
    Node* m_light = nullptr;
    ItemBoxWithText* m_head = nullptr;
    OrvantaRichLabel* m_description = nullptr;
};

}  // namespace Orvanta
