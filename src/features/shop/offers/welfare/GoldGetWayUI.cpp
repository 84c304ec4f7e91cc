#include "features/shop/offers/welfare/GoldGetWayUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool GoldGetWayUI::init() {
    return NOT_BUILT_WINDOW("GoldGetWayUI");
}

}  // namespace Orvanta
