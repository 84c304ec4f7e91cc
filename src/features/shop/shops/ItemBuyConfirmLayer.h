#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct ShopSellData;

// Asks whether to buy an offer of the shop.
class ItemBuyConfirmLayer : public ModuleUI {
public:
    static ItemBuyConfirmLayer* create(const ShopSellData& offer) {
        return createObject<ItemBuyConfirmLayer>(offer);
    }
    using ModuleUI::init;
    bool init(const ShopSellData& offer);
};

}  // namespace Orvanta
