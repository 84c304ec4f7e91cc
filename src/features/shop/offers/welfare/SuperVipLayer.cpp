#include "features/shop/offers/welfare/SuperVipLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SuperVipLayer::init() {
    return NOT_BUILT_WINDOW("SuperVipLayer");
}

}  // namespace Orvanta
