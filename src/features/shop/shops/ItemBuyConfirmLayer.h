#pragma once

#include "config/tables/ShopTables.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ButtonWithLabel;
class ItemBoxWithText;
class OrvantaRichLabel;
struct ItemDataInfo;

// Sells one offer of the item shop, as often as the player likes.
class ItemBuyConfirmLayer : public ModuleUI {
public:
    static ItemBuyConfirmLayer* create(const ShopSellData& offer) {
        return createObject<ItemBuyConfirmLayer>(offer);
    }
    using ModuleUI::init;
    bool init(const ShopSellData& offer);

private:
    void showItem(const ItemDataInfo& item);
    void showPowerOrHolding(const ItemDataInfo& item);
    // Beside its caption, which stands left of this place.
    void showHolding(int count, const Vec2& place);
    void showDescription(const ItemDataInfo& item);
    void showButtons();
    void buy();
    void _showBuyItemEffect(const ItemDataInfo& item);
    int getPrice() const { return Value(m_offer.Price).asInt(); }

    ShopSellData m_offer;
    Node* m_allNode = nullptr;
    ItemBoxWithText* m_box = nullptr;
    ButtonWithLabel* m_buyBtn = nullptr;
    // Null for what isn't counted.
    OrvantaRichLabel* m_holdingLabel = nullptr;
};

}  // namespace Orvanta
