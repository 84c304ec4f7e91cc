#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The fund that pays out as the team grows.
class GrowthFundNewLayer : public ModuleUI {
public:
    static GrowthFundNewLayer* create() { return createObject<GrowthFundNewLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
