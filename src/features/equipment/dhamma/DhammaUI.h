#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The dhamma manuals.
class DhammaUI : public ModuleUI, public GuideHelper {
public:
    static void createAsync(const std::function<void(DhammaUI*)>& ready) { Orvanta::createAsync(ready); }
    bool init() override;
};

}  // namespace Orvanta
