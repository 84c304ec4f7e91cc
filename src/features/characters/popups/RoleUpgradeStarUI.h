#pragma once

#include "features/characters/collection/EntBagData.h"
#include "features/characters/popups/GrowthResultUI.h"

namespace Orvanta {

// Celebrates the new star of a character, an aid or a formation entity.
class RoleUpgradeStarUI : public GrowthResultUI {
public:
    static RoleUpgradeStarUI* create() { return createObject<RoleUpgradeStarUI>(); }
    bool init() override;

    // Nothing for one that the player lacks.
    void playWithCharDataId(int instanceId, int powerBefore, int powerAfter);
    void playWithAidDataId(int instanceId, int powerBefore, int powerAfter);
    void playWithPolicyDataId(int instanceId, int powerBefore, int powerAfter);
    void playWith(const EntBagData& entry, int powerBefore, int powerAfter);

private:
    void showStars(int count);
    void showPictureOfNewest();
    void _startFadeActions(int starCount);

    Armature* m_successArm = nullptr;
    Armature* m_starArm = nullptr;
    Node* m_newestStar = nullptr;
    ItemBoxWithText* m_head = nullptr;
    Node* m_stars = nullptr;
};

}  // namespace Orvanta
