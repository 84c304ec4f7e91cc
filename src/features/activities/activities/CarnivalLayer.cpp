#include "features/activities/activities/CarnivalLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool CarnivalLayer::init() {
    return NOT_BUILT_WINDOW("CarnivalLayer");
}

}  // namespace Orvanta
