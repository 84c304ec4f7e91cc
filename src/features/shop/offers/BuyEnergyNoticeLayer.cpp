#include "features/shop/offers/BuyEnergyNoticeLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool BuyEnergyNoticeLayer::init() {
    return NOT_BUILT_WINDOW("BuyEnergyNoticeLayer");
}

}  // namespace Orvanta
