#include "features/equipment/WindowParts.h"

#include "battle/world/drama/DramaManager.h"
#include "battle/world/guide/GuideHelper.h"
#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"

namespace Orvanta {

ChildBinding labelledButton(const std::string& name, ButtonWithLabel*& member, const std::string& textKey,
                            std::function<void()> action, ButtonWithLabel::ColorType color) {
    return [=, &member](const ChildBinder& children) {
        children(&member, name);
        if (!member) return;
        member->setColorType(color);
        member->setBtnLabelString(localized(textKey));
        onTap(name, action)(children);
    };
}

void setButtonActive(ButtonWithLabel& button, bool isActive) {
    button.setColorType(isActive ? ButtonWithLabel::ColorType::gold : ButtonWithLabel::ColorType::gray);
    button.setTouchEnabled(isActive);
}

void showRefusal(const std::string& textKey) {
    showCommonAlert("", localized(textKey), nullptr, true);
}

void registerGuideTarget(const GuideHelper& window, Node* node, const std::string& name) {
    if (GuideHelper* parent = window.m_parentGuideHelper) parent->registerNodeToGuideMap(node, "guide_" + name, name);
}

void sendDramaEvent(const std::string& event) {
    DramaManager::getGlobalDramaManager()->onUserEvent(event);
}

}  // namespace Orvanta
