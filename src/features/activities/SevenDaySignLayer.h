#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Seven gifts, one a day.
class SevenDaySignLayer : public ModuleUI {
public:
    static SevenDaySignLayer* create();
};

}  // namespace Orvanta
