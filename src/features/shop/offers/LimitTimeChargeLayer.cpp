#include "features/shop/offers/LimitTimeChargeLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool LimitTimeChargeLayer::init() {
    return NOT_BUILT_WINDOW("LimitTimeChargeLayer");
}

}  // namespace Orvanta
