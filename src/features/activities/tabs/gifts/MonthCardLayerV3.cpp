#include "features/activities/tabs/gifts/MonthCardLayerV3.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool MonthCardLayerV3::init() {
    return NOT_BUILT_WINDOW("MonthCardLayerV3");
}

}  // namespace Orvanta
