#include "modes/pve/raid/TeamRaidPreFightUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool TeamRaidPreFightUI::init() {
    return NOT_BUILT_WINDOW("TeamRaidPreFightUI");
}

void TeamRaidPreFightUI::setStage(const std::string&) {
    NOT_BUILT("TeamRaidPreFightUI::setStage");
}

}  // namespace Orvanta
