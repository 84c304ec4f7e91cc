#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The player's own card.
class ProfileLayer : public ModuleUI {
public:
    static ProfileLayer* create() { return createObject<ProfileLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
