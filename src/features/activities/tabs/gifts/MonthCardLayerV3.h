#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The window of the monthly card.
class MonthCardLayerV3 : public ModuleUI {
public:
    static MonthCardLayerV3* create() { return createObject<MonthCardLayerV3>(); }
    bool init() override;
};

}  // namespace Orvanta
