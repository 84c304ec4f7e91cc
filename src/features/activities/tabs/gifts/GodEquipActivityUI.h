#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The activity that gives the best equipment.
class GodEquipActivityUI : public ModuleUI, public GuideHelper {
public:
    static GodEquipActivityUI* create() { return createObject<GodEquipActivityUI>(); }
    bool init() override;
};

bool isGodEquipGeted();
// Points the player to it, when that is due.
void checkAndShowGodEquipHintUI(bool isForced);

}  // namespace Orvanta
