#include "features/shop/offers/welfare/FirstChargeNoticeLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool FirstChargeNoticeLayer::init(int) {
    return NOT_BUILT_WINDOW("FirstChargeNoticeLayer");
}

}  // namespace Orvanta
