#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The tree of talents.
class TalentUI : public ModuleUI, public GuideHelper {
public:
    static TalentUI* create() { return createObject<TalentUI>(); }
    static void createAsync(const std::function<void(TalentUI*)>& ready) { Orvanta::createAsync(ready); }
    bool init() override;
};

}  // namespace Orvanta
