#include "features/equipment/growth/EquipFuncLayerTabController.h"

#include "features/equipment/growth/EquipFuncLayer.h"

namespace Orvanta {

std::function<void()> EquipFuncLayerTabController::guided(std::function<void()> action) const {
    return [this, action = std::move(action)] {
        action();
        m_window.fireGuideCallback();
    };
}

}  // namespace Orvanta
