/*
 * Leaves all of init to NOT_BUILT_WINDOW, which is handed the window's name.
 */
#include "modes/pve/duel/PveDuelLoseLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool PveDuelLoseLayer::init() {
    return NOT_BUILT_WINDOW("PveDuelLoseLayer");
}

}  // namespace Orvanta
