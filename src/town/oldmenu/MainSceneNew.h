#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"
#include "features/guild/IGuildObserver.h"

namespace Orvanta {

// The main menu from before there was a town. Only its way to the town is still in use.
class MainSceneNew : public StateEnableModuleUI, public GuideHelper, public IGuildObserver {
public:
    static void jumpToThisScene();
};

}  // namespace Orvanta
