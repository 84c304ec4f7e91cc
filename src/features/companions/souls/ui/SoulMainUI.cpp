#include "features/companions/souls/ui/SoulMainUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SoulMainUI::init() {
    return NOT_BUILT_WINDOW("SoulMainUI");
}

void SoulMainUI::navPillageTab(int) {
    NOT_BUILT("SoulMainUI::navPillageTab");
}

}  // namespace Orvanta
