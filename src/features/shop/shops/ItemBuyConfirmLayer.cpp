#include "features/shop/shops/ItemBuyConfirmLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool ItemBuyConfirmLayer::init(const ShopSellData&) {
    return NOT_BUILT_WINDOW("ItemBuyConfirmLayer");
}

}  // namespace Orvanta
