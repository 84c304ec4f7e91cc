#pragma once

#include <functional>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The sets of equipment and their pieces.
class EquipSetHandbookUI : public ModuleUI, public GuideHelper {
public:
    static void createAsync(const std::function<void(EquipSetHandbookUI*)>& ready) {
        Orvanta::createAsync(ready);
    }
    bool init() override;
};

}  // namespace Orvanta
