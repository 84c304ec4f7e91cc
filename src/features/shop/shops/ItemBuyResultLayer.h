#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct ShopSellData;

// Shows an item that was bought. Any tap closes it. No shop of the game opens it yet.
class ItemBuyResultLayer : public ModuleUI {
public:
    static ItemBuyResultLayer* create(const ShopSellData& offer) {
        return createObject<ItemBuyResultLayer>(offer);
    }
    using ModuleUI::init;
    bool init(const ShopSellData& offer);
};

}  // namespace Orvanta
