#include "features/shop/offers/welfare/SevenDayTargetUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SevenDayTargetUI::init() {
    return NOT_BUILT_WINDOW("SevenDayTargetUI");
}

}  // namespace Orvanta
