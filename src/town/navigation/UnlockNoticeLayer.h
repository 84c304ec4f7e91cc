#pragma once

#include "core/windows/ModuleUI.h"
#include "town/FuncUIType.h"

namespace Orvanta {

// Tells how a function that is still locked unlocks.
class UnlockNoticeLayer : public ModuleUI {
public:
    static UnlockNoticeLayer* create(FuncUIType type);
};

}  // namespace Orvanta
