#include "features/social/profile/ProfileLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool ProfileLayer::init() {
    return NOT_BUILT_WINDOW("ProfileLayer");
}

}  // namespace Orvanta
