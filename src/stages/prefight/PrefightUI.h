#pragma once

#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// What a stage is about, and who will fight there.
class PrefightUI : public ModuleUI, public GuideHelper {
public:
    static PrefightUI* create(int sectionIdx, const std::string& stageName);
    // Whether the player chooses another leader.
    void setIsChangeRoleIdUI(bool isChanging);
};

}  // namespace Orvanta
