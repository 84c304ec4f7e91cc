/*
 * Returns what NOT_BUILT gives for the name of this call.
 */
#include "features/shop/FulikaLayer.h"

namespace Orvanta {

FulikaLayer* FulikaLayer::create() {
    return NOT_BUILT("FulikaLayer::create");
}

}  // namespace Orvanta
