#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Takes a new name for the player.
class RenameLayer : public ModuleUI {
public:
    static RenameLayer* create() { return createObject<RenameLayer>(); }
    static RenameLayer* createByDrama() { return create(); }
    bool init() override;
};

}  // namespace Orvanta
