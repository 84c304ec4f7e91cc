#include "modes/pve/raid/RaidResultLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool RaidResultLayer::init(bool, bool) {
    return NOT_BUILT_WINDOW("RaidResultLayer");
}

}  // namespace Orvanta
