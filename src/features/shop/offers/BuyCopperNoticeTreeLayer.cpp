#include "features/shop/offers/BuyCopperNoticeTreeLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool BuyCopperNoticeTreeLayer::init() {
    return NOT_BUILT_WINDOW("BuyCopperNoticeTreeLayer");
}

}  // namespace Orvanta
