#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The forge.
class EquipCreateLayer : public ModuleUI, public Singleton<EquipCreateLayer>, public GuideHelper {
public:
    EquipCreateLayer();
    void navTo(int tab);
    // For the play-test driver.
    void autoTest(bool isRepeated);
};

}  // namespace Orvanta
