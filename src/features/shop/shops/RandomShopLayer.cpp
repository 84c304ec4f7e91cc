#include "features/shop/shops/RandomShopLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

RandomShopLayer* RandomShopLayer::getInstance(RandomShopType) {
    return createObject<RandomShopLayer>();
}

bool RandomShopLayer::init() {
    return NOT_BUILT_WINDOW("RandomShopLayer");
}

}  // namespace Orvanta
