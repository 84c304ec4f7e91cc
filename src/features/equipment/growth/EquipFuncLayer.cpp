#include "features/equipment/growth/EquipFuncLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

EquipFuncLayer::EquipFuncLayer() {
    NOT_BUILT_WINDOW("EquipFuncLayer");
}

void EquipFuncLayer::showAsync(const std::function<void(EquipFuncLayer*)>& ready) {
    preLoadAsync([this, ready] { ready(this); });
}

}  // namespace Orvanta
