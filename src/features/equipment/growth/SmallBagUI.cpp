/*
 * Builds a small window around a grid of items; its close button acts only while the window is on
 * top, and closes it before finishing the guide step.
 */
#include "features/equipment/growth/SmallBagUI.h"

#include "features/equipment/WindowParts.h"

namespace Orvanta {

bool SmallBagUI::init() {
    const auto close = [this] {
        if (!isOnTop()) return;
        closeWindow();
        finishGuideStep();
    };
    if (!initWithLayout(
            "UI/EquipUI/SmallBagLayer.csb",
            {bind("bagNode", m_bagNode), labelledButton("closeBtn", m_closeButton, "Close", close)}))
        return false;
    m_letsTouchesThrough = true;
    return true;
}

}  // namespace Orvanta
