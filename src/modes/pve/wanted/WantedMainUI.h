#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The wanted missions.
class WantedMainUI : public ModuleUI {
public:
    static WantedMainUI* create() { return createObject<WantedMainUI>(); }
    bool init() override;
};

}  // namespace Orvanta
