#include "modes/pve/duel/PveDuelWinLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool PveDuelWinLayer::init() {
    return NOT_BUILT_WINDOW("PveDuelWinLayer");
}

}  // namespace Orvanta
