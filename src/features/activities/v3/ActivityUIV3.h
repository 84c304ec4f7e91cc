#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The rewards for reaching levels.
class ActivityUIV3 : public ModuleUI {
public:
    static ActivityUIV3* create() { return createObject<ActivityUIV3>(); }
    bool init() override;
};

}  // namespace Orvanta
