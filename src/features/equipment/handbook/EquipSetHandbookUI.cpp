#include "features/equipment/handbook/EquipSetHandbookUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool EquipSetHandbookUI::init() {
    return NOT_BUILT_WINDOW("EquipSetHandbookUI");
}

}  // namespace Orvanta
