#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Sells energy for gold.
class BuyEnergyNoticeLayer : public ModuleUI {
public:
    static BuyEnergyNoticeLayer* create() { return createObject<BuyEnergyNoticeLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
