#include "features/social/profile/RenameLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool RenameLayer::init() {
    return NOT_BUILT_WINDOW("RenameLayer");
}

}  // namespace Orvanta
