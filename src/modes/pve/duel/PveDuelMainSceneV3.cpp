#include "modes/pve/duel/PveDuelMainSceneV3.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool PveDuelMainSceneV3::init() {
    return NOT_BUILT_WINDOW("PveDuelMainSceneV3");
}

}  // namespace Orvanta
