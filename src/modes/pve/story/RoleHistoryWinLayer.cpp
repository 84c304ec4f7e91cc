#include "modes/pve/story/RoleHistoryWinLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool RoleHistoryWinLayer::init() {
    return NOT_BUILT_WINDOW("RoleHistoryWinLayer");
}

}  // namespace Orvanta
