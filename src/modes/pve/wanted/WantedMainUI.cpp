#include "modes/pve/wanted/WantedMainUI.h"

namespace Orvanta {

bool WantedMainUI::init() {
    if (!initWithList("UI/WantedUI/wantedMainLayer.csb", [this] { closeIfOnTop(); })) return false;
    swallowAllTouchEvent(nullptr);
    return true;
}

}  // namespace Orvanta
