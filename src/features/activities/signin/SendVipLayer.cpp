#include "features/activities/signin/SendVipLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SendVipLayer::init() {
    return NOT_BUILT_WINDOW("SendVipLayer");
}

}  // namespace Orvanta
