#include "features/activities/tabs/ladders/GrowthFundNewLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool GrowthFundNewLayer::init() {
    return NOT_BUILT_WINDOW("GrowthFundNewLayer");
}

}  // namespace Orvanta
