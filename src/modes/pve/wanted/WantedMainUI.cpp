#include "modes/pve/wanted/WantedMainUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool WantedMainUI::init() {
    return NOT_BUILT_WINDOW("WantedMainUI");
}

}  // namespace Orvanta
