#pragma once

#include <functional>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The activities, each on a tab; -1 is the first.
class ActivityUI : public ModuleUI {
public:
    static ActivityUI* create(int tab) { return createObject<ActivityUI>(tab); }
    using ModuleUI::init;
    bool init(int tab);
    static void createAsync(const std::function<void(ActivityUI*)>& ready, int tab);
};

}  // namespace Orvanta
