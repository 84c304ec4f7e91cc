#pragma once

#include "modes/pve/ICloseEventSource.h"
#include "modes/pve/wanted/WantedListWindow.h"

namespace Orvanta {

// The wanted missions as a tab of the hub.
class WantedMainUIV3 : public WantedListWindow, public ICloseEventSource {
public:
    static WantedMainUIV3* create() { return createObject<WantedMainUIV3>(); }
    bool init() override;
};

}  // namespace Orvanta
