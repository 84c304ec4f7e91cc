#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

// Tells that the team's level is too low, with three ways to raise it.
class GotoLevelUpHintLayer : public SkipNotice {
public:
    static GotoLevelUpHintLayer* create() { return createObject<GotoLevelUpHintLayer>(); }
    bool init() override;

    void setLevelTip(int level, int needed) { showTip("id_xydj_%d_%d", level, needed); }
    // Hides the way to the trial while that is locked.
    void disableLilianIfNeed();

    // After the window has closed.
    std::function<void()> onStory;
    std::function<void()> onTrial;
    std::function<void()> onAdventure;

private:
    Node* m_trialBtn = nullptr;
};

}  // namespace Orvanta
