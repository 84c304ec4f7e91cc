#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Sells a ticket for a team fight.
class BuyTeamTicketLayer : public ModuleUI {
public:
    static BuyTeamTicketLayer* create() { return createObject<BuyTeamTicketLayer>(); }
    bool init() override;

    std::function<void()> onBought;
};

}  // namespace Orvanta
