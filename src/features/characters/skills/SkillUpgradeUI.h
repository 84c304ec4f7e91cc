#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Raises the characters' skills.
class SkillUpgradeUI : public ModuleUI, public GuideHelper {
public:
    static SkillUpgradeUI* create() { return createObject<SkillUpgradeUI>(); }
    bool init() override;
};

}  // namespace Orvanta
