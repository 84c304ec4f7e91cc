#include "features/activities/signin/SevenDaySignLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SevenDaySignLayer::init() {
    return NOT_BUILT_WINDOW("SevenDaySignLayer");
}

}  // namespace Orvanta
