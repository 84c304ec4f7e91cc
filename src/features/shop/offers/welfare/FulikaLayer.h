#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The cards that bring gold every day.
class FulikaLayer : public ModuleUI {
public:
    static FulikaLayer* create() { return createObject<FulikaLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
