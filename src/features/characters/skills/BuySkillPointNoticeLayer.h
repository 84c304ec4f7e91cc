#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Fills the player's skill points for gold.
class BuySkillPointNoticeLayer : public ModuleUI {
public:
    static BuySkillPointNoticeLayer* create() { return createObject<BuySkillPointNoticeLayer>(); }
    bool init() override;

    std::function<void()> m_boughtCallback;

private:
    void buy();
};

}  // namespace Orvanta
