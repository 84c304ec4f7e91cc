#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The souls: worn, summoned and pillaged.
class SoulMainUI : public ModuleUI {
public:
    static SoulMainUI* create() { return createObject<SoulMainUI>(); }
    bool init() override;
    void navPillageTab(int tab);
};

}  // namespace Orvanta
