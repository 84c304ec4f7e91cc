#include "features/equipment/dhamma/DhammaUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool DhammaUI::init() {
    return NOT_BUILT_WINDOW("DhammaUI");
}

}  // namespace Orvanta
