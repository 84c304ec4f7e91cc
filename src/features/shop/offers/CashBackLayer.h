#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// What charging during the test brings back.
class CashBackLayer : public ModuleUI {
public:
    static CashBackLayer* create() { return createObject<CashBackLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
