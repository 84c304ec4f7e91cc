/*
 * Joins the window, its single shared instance and the guide's helper in one class.
 */
#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The achievements.
class AchievementUILayer : public ModuleUI, public Singleton<AchievementUILayer>, public GuideHelper {
public:
    AchievementUILayer();
    void updateView();
};

}  // namespace Orvanta
