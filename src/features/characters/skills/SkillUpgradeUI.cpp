#include "features/characters/skills/SkillUpgradeUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SkillUpgradeUI::init() {
    return NOT_BUILT_WINDOW("SkillUpgradeUI");
}

}  // namespace Orvanta
