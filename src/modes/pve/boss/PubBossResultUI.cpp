#include "modes/pve/boss/PubBossResultUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool PubBossResultUI::init(int) {
    return NOT_BUILT_WINDOW("PubBossResultUI");
}

}  // namespace Orvanta
