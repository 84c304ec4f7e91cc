#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The ways to get gold.
class GoldGetWayUI : public ModuleUI {
public:
    static GoldGetWayUI* create() { return createObject<GoldGetWayUI>(); }
    bool init() override;
};

}  // namespace Orvanta
