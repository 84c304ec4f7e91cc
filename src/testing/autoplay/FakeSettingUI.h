#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The settings of the play-test driver.
class FakeSettingUI : public ModuleUI {
public:
    static FakeSettingUI* create() { return createObject<FakeSettingUI>(); }
    bool init() override;
};

}  // namespace Orvanta
