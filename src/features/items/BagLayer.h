#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The player's bag.
class BagLayer : public ModuleUI, public Singleton<BagLayer>, public GuideHelper {
public:
    BagLayer();
    // Shows equipment that can be reinforced.
    void navToReinforce();
};

}  // namespace Orvanta
