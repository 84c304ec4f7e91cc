/*
 * Small helpers shared by the equipment windows: they switch a button on or off, announce nodes to
 * the tutorial, and report events to the global drama manager.
 */
#include "features/equipment/WindowParts.h"

#include "battle/world/drama/DramaManager.h"
#include "battle/world/guide/GuideHelper.h"

namespace Orvanta {

void setButtonActive(ButtonWithLabel& button, bool isActive) {
    button.setColorType(isActive ? ButtonWithLabel::ColorType::gold : ButtonWithLabel::ColorType::gray);
    button.setTouchEnabled(isActive);
}

void registerGuideTarget(const GuideHelper& window, Node* node, const std::string& name) {
    // A window without a parent helper registers nothing. The name "weapon" is registered under
    // "guide_weapon".
    if (GuideHelper* parent = window.m_parentGuideHelper)
        parent->registerNodeToGuideMap(node, "guide_" + name, name);
}

void sendDramaEvent(const std::string& event) {
    DramaManager::getGlobalDramaManager()->onUserEvent(event);
}

}  // namespace Orvanta
