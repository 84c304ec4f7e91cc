#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The day's missions beside the achievements.
class DayMissionWithAchLayer : public ModuleUI, public Singleton<DayMissionWithAchLayer>, public GuideHelper {
public:
    DayMissionWithAchLayer();
    // Calls back when what it shows is loaded.
    void showAsync(const std::function<void(DayMissionWithAchLayer*)>& ready);
    void updateView();
};

}  // namespace Orvanta
