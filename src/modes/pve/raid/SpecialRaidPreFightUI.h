#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Before a raid for experience or copper.
class SpecialRaidPreFightUI : public ModuleUI {
public:
    static SpecialRaidPreFightUI* create(bool canChooseType, int type) {
        return createObject<SpecialRaidPreFightUI>(canChooseType, type);
    }
    using ModuleUI::init;
    bool init(bool canChooseType, int type);
};

}  // namespace Orvanta
