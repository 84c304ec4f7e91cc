#include "modes/pve/raid/TeamFightUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool TeamFightUI::init() {
    return NOT_BUILT_WINDOW("TeamFightUI");
}

}  // namespace Orvanta
