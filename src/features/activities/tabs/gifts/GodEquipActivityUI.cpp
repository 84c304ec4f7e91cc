#include "features/activities/tabs/gifts/GodEquipActivityUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool GodEquipActivityUI::init() {
    return NOT_BUILT_WINDOW("GodEquipActivityUI");
}

bool isGodEquipGeted() {
    return NOT_BUILT("isGodEquipGeted");
}

void checkAndShowGodEquipHintUI(bool) {
    NOT_BUILT("checkAndShowGodEquipHintUI");
}

}  // namespace Orvanta
