#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The pets and their gems.
class PetManagerUI : public ModuleUI, public GuideHelper {
public:
    static PetManagerUI* create() { return createObject<PetManagerUI>(); }
    bool init() override;
};

}  // namespace Orvanta
