#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"

namespace Orvanta {

// The map of a chapter, on which the player chooses a stage.
class StageChoose : public StateEnableModuleUI, public GuideHelper {
public:
    // A negative chapter is the current one.
    static void jumpToThisScene(int sectionIdx);
    // Null while another scene is shown.
    static StageChoose* getInstance();
};

}  // namespace Orvanta
