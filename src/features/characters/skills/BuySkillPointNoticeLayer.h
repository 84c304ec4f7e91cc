#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Fills the player's skill points for gold.
class BuySkillPointNoticeLayer : public ModuleUI {
public:
    static BuySkillPointNoticeLayer* create() { return createObject<BuySkillPointNoticeLayer>(); }
    bool init() override;
    // The charge shop may have made a VIP.
    void onReShow() override { showOffer(); }

    std::function<void()> m_boughtCallback;

private:
    void showOffer();
    void buy();
};

}  // namespace Orvanta
