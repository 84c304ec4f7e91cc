#include "modes/pve/wanted/WantedResultLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool WantedResultLayer::init(bool) {
    return NOT_BUILT_WINDOW("WantedResultLayer");
}

}  // namespace Orvanta
