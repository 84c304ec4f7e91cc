#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Armature;
}

namespace Orvanta {

// Presents a skill that the team's new level has unlocked. It is no window of the stack.
class SkillUnlockUI : public ModuleUI {
public:
    // Null for an unknown skill.
    static SkillUnlockUI* create(const std::string& skillName, const std::function<void()>& onClosed);
    bool initBySkillName(const std::string& skillName, const std::function<void()>& onClosed);

    bool onTouchBegan(Touch* touch, Event* event) override;

private:
    bool m_closeReady = false;
    std::function<void()> m_onClosed;
};

// Above the host of the windows. When nothing can be shown, it counts as closed at once.
void showUnlockSkillUIHint(const std::string& skillName, const std::function<void()>& onClosed);

// The animation of an unlock, showing this icon and title; null when its file is missing.
Armature* createUnlockArmature(const std::string& iconFile, const std::string& titleKey);

}  // namespace Orvanta
