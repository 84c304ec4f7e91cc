#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// An offer for charging that soon ends.
class LimitTimeChargeLayer : public ModuleUI {
public:
    static LimitTimeChargeLayer* create() { return createObject<LimitTimeChargeLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
