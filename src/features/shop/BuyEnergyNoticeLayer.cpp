/*
 * Creation consists of a NOT_BUILT call that carries its name.
 */
#include "features/shop/BuyEnergyNoticeLayer.h"

namespace Orvanta {

BuyEnergyNoticeLayer* BuyEnergyNoticeLayer::create() {
    return NOT_BUILT("BuyEnergyNoticeLayer::create");
}

}  // namespace Orvanta
