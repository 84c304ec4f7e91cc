/*
 * The one method passes its name to NOT_BUILT.
 */
#include "features/shop/ShopLayer.h"

namespace Orvanta {

void ShopLayer::showBuyInfo() {
    NOT_BUILT("ShopLayer::showBuyInfo");
}

}  // namespace Orvanta
