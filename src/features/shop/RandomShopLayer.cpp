/*
 * Passes its name to NOT_BUILT, whatever the shop type.
 */
#include "features/shop/RandomShopLayer.h"

namespace Orvanta {

RandomShopLayer* RandomShopLayer::getInstance(RandomShopType) {
    return NOT_BUILT("RandomShopLayer::getInstance");
}

}  // namespace Orvanta
