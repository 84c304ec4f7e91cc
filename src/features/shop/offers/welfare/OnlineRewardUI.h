#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Gifts for staying in the game.
class OnlineRewardUI : public ModuleUI {
public:
    static OnlineRewardUI* create() { return createObject<OnlineRewardUI>(); }
    bool init() override;
};

}  // namespace Orvanta
