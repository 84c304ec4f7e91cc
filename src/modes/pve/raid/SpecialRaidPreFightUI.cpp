#include "modes/pve/raid/SpecialRaidPreFightUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SpecialRaidPreFightUI::init(bool, int) {
    return NOT_BUILT_WINDOW("SpecialRaidPreFightUI");
}

}  // namespace Orvanta
