#include "features/shop/offers/welfare/FulikaLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool FulikaLayer::init() {
    return NOT_BUILT_WINDOW("FulikaLayer");
}

}  // namespace Orvanta
