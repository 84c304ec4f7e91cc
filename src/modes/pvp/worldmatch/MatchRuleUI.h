#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The rules of the world match, and what each rank wins. Any tap closes it.
class MatchRuleUI : public ModuleUI {
public:
    static MatchRuleUI* create() { return createObject<MatchRuleUI>(); }
    bool init() override;
};

}  // namespace Orvanta
