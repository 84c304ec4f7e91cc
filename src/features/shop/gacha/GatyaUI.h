#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"

namespace Orvanta {

// The scene of the draws.
class GatyaUI : public StateEnableModuleUI, public GuideHelper {
public:
    static void jumpToThisScene();

    // Seconds to the next free normal and rare draw.
    static inline int s_leftTime1 = 0;
    static inline int s_leftTime2 = 0;
    // Free normal draws left today.
    static inline int s_leftFreeTimes = 0;
};

}  // namespace Orvanta
