#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The targets of the first seven days.
class SevenDayTargetUI : public ModuleUI {
public:
    static SevenDayTargetUI* create() { return createObject<SevenDayTargetUI>(); }
    bool init() override;
};

}  // namespace Orvanta
