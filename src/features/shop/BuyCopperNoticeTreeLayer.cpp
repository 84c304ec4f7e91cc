/*
 * Hands its own name to NOT_BUILT and returns the result.
 */
#include "features/shop/BuyCopperNoticeTreeLayer.h"

namespace Orvanta {

BuyCopperNoticeTreeLayer* BuyCopperNoticeTreeLayer::create() {
    return NOT_BUILT("BuyCopperNoticeTreeLayer::create");
}

}  // namespace Orvanta
