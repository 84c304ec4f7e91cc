#include "modes/pve/story/RoleHistoryMainSceneV3.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool RoleHistoryMainSceneV3::init() {
    return NOT_BUILT_WINDOW("RoleHistoryMainSceneV3");
}

}  // namespace Orvanta
