#pragma once

#include "modes/pve/ModeResultLayer.h"

namespace engine {
class ListView;
}  // namespace engine

namespace Orvanta {

// What a won pillage has brought. A tap leads back to the souls.
class SoulPillageResultLayer : public ModeResultLayer {
public:
    // It looks the same whatever the flag says: a loss has the battle's own screen.
    static SoulPillageResultLayer* create(bool isWin) { return createObject<SoulPillageResultLayer>(isWin); }

    using ModuleUI::init;
    bool init(bool isWin);

private:
    void _showRewardInfo();
    void revealRewards();
    void onAwaitedTap() override;

    ListView* m_rewards = nullptr;
    Node* m_caption = nullptr;
    Armature* m_title = nullptr;
};

}  // namespace Orvanta
