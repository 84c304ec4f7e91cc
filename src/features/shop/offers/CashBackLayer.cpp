#include "features/shop/offers/CashBackLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool CashBackLayer::init() {
    return NOT_BUILT_WINDOW("CashBackLayer");
}

}  // namespace Orvanta
