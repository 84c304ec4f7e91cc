/*
 * Shows a popup that presents an unlocked skill and tells its caller when it is closed.
 * showUnlockSkillUIHint creates it, places it above the window host and calls onClosed itself when
 * no popup can be made. The animation has to reach its end before a touch closes the popup.
 */
#include "battle/ui/results/SkillUnlockUI.h"

#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/armature/Armature.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "engine/scene/ColorLayer.h"
#include "engine/text/Label.h"

namespace Orvanta {

SkillUnlockUI* SkillUnlockUI::create(const std::string& skillName, const std::function<void()>& onClosed) {
    SkillUnlockUI* popup = autoreleased(new SkillUnlockUI);
    // The popup is autoreleased before it is filled, so a failed start needs no delete here.
    return popup->initBySkillName(skillName, onClosed) ? popup : nullptr;
}

bool SkillUnlockUI::initBySkillName(const std::string& skillName, const std::function<void()>& onClosed) {
    const auto* skill = findSkill(skillName);
    Armature* armature = skill ? createUnlockArmature(skill->iconFileName, skill->title) : nullptr;
    // Checked before anything is added or any listener registered, so an unknown skill or a
    // missing animation leaves nothing behind.
    if (!armature) return false;

    ColorLayer* shade = ColorLayer::create(Color4B(0, 0, 0, 190));
    shade->setAnchorForPosition(true);
    addChild(shade);

    armature->setScale(1.5f);
    addChild(armature);
    playToEnd(*armature, 1, [this] { m_closeReady = true; });

    TouchListener* listener = TouchListener::create(this);
    // The popup takes the touches for itself, so those made during the animation do not reach what
    // lies below.
    listener->setSwallowTouches(true);
    events().addListener(listener, this);
    m_onClosed = onClosed;
    return true;
}

bool SkillUnlockUI::onTouchBegan(Touch*, Event*) {
    // The flag is used up by the first touch after the animation. Earlier touches are claimed too,
    // but close nothing.
    if (!std::exchange(m_closeReady, false)) return true;
    removeFromParent();
    if (m_onClosed) m_onClosed();
    return true;
}

void showUnlockSkillUIHint(const std::string& skillName, const std::function<void()>& onClosed) {
    constexpr float kZOrder = 1501;
    SkillUnlockUI* popup = ModuleUI::s_parentLayer ? SkillUnlockUI::create(skillName, onClosed) : nullptr;
    if (!popup) {
        // The caller may be waiting for this: TeamExpGain lets its experience bar run on only from
        // here.
        if (onClosed) onClosed();
        return;
    }
    popup->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    ModuleUI::s_parentLayer->addChild(popup);
    popup->setAllGlobalZOrder(kZOrder);
}

// The icon and the title are attached to bones, so both names have to match those in the animation
// file.
Armature* createUnlockArmature(const std::string& iconFile, const std::string& titleKey) {
    Armature* armature = loadArmature("UI/FightUI/Animation/Jiesuojn/Jiesuojn.csb", "Jiesuojn");
    if (!armature) return nullptr;
    showOnBone(*armature, "Layer2", createIcon(iconFile, 107));
    showOnBone(*armature, "Layer9", createOutlinedLabel(localized(titleKey), 25, 3));
    return armature;
}

}  // namespace Orvanta
