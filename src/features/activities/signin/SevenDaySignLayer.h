#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Seven gifts, one a day.
class SevenDaySignLayer : public ModuleUI {
public:
    static SevenDaySignLayer* create() { return createObject<SevenDaySignLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
