#include "features/equipment/forge/EquipCreateLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

EquipCreateLayer::EquipCreateLayer() {
    NOT_BUILT_WINDOW("EquipCreateLayer");
}

void EquipCreateLayer::navTo(int) {
    NOT_BUILT("EquipCreateLayer::navTo");
}

void EquipCreateLayer::autoTest(bool) {
    NOT_BUILT("EquipCreateLayer::autoTest");
}

}  // namespace Orvanta
