#include "features/activities/tabs/offers/GrowthFundNewLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool GrowthFundNewLayer::init() {
    return NOT_BUILT_WINDOW("GrowthFundNewLayer");
}

}  // namespace Orvanta
