#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ButtonWithLabel;
class ItemBoxWithText;
class OrvantaRichLabel;

// Sells a ticket for a team fight.
class BuyTeamTicketLayer : public ModuleUI {
public:
    static BuyTeamTicketLayer* create() { return createObject<BuyTeamTicketLayer>(); }
    bool init() override;

    // After each purchase.
    std::function<void()> onBought;

private:
    void showHolding();
    void buy();

    OrvantaRichLabel* m_ownLabel = nullptr;
    ItemBoxWithText* m_box = nullptr;
    ButtonWithLabel* m_buyBtn = nullptr;
};

}  // namespace Orvanta
