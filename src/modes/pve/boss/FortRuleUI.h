#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct FortData;

// The rules of a fort, with what holding it brings to the player's role. Any tap closes it.
class FortRuleUI : public ModuleUI {
public:
    static FortRuleUI* create(const FortData& fort) { return createObject<FortRuleUI>(fort); }
    using ModuleUI::init;
    bool init(const FortData& fort);
};

}  // namespace Orvanta
