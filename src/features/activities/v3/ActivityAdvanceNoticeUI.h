#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Announces an activity that will begin.
class ActivityAdvanceNoticeUI : public ModuleUI {
public:
    static ActivityAdvanceNoticeUI* create() { return createObject<ActivityAdvanceNoticeUI>(); }
    bool init() override;
};

}  // namespace Orvanta
