#pragma once

#include "modes/pve/wanted/WantedListWindow.h"

namespace Orvanta {

// The wanted missions as a window over the town.
class WantedMainUI : public WantedListWindow {
public:
    static WantedMainUI* create() { return createObject<WantedMainUI>(); }
    bool init() override;
};

}  // namespace Orvanta
