#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Sells copper for gold.
class BuyCopperNoticeTreeLayer : public ModuleUI {
public:
    static BuyCopperNoticeTreeLayer* create() { return createObject<BuyCopperNoticeTreeLayer>(); }
    bool init() override;

    // After each purchase.
    std::function<void()> m_boughtCallback;
};

}  // namespace Orvanta
