#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Tells that experience is missing, and where to get it.
class NoExpSkipLayer : public ModuleUI {
public:
    // Or that the team's level is too low.
    static NoExpSkipLayer* create(bool needsLevel);
    void setLevelTip(int level, int needed);

    // After the window has closed: the daily missions, and the special raid.
    std::function<void()> onSkipBuy;
    std::function<void()> onSkipStage;
};

}  // namespace Orvanta
