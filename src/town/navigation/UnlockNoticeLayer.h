#pragma once

#include "config/FuncUIType.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Tells how a function that is still locked unlocks.
class UnlockNoticeLayer : public ModuleUI {
public:
    // Whether the player may use the function; if not, its notice opens.
    static bool admits(FuncUIType type);

    static UnlockNoticeLayer* create(FuncUIType type) { return createObject<UnlockNoticeLayer>(type); }
    using ModuleUI::init;
    bool init(FuncUIType type);
};

}  // namespace Orvanta
