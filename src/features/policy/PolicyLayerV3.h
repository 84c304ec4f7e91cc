#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The formation.
class PolicyLayerV3 : public ModuleUI, public Singleton<PolicyLayerV3>, public GuideHelper {
public:
    PolicyLayerV3();
    // Calls back when what it shows is loaded.
    void showAsync(const std::function<void(PolicyLayerV3*)>& ready);
    void refreshWhenOpen();
};

}  // namespace Orvanta
