#include "features/shop/shops/ShopLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

ShopLayer::ShopLayer() {
    NOT_BUILT_WINDOW("ShopLayer");
}

void ShopLayer::showBuyInfo() {
    NOT_BUILT("ShopLayer::showBuyInfo");
}

void ShopLayer::showVipInfo() {
    NOT_BUILT("ShopLayer::showVipInfo");
}

}  // namespace Orvanta
