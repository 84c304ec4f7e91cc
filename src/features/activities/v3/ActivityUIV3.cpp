#include "features/activities/v3/ActivityUIV3.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool ActivityUIV3::init() {
    return NOT_BUILT_WINDOW("ActivityUIV3");
}

}  // namespace Orvanta
