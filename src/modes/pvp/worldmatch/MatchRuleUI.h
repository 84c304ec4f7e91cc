#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The rules of the world match, and what each rank wins. After a moment any tap closes it.
class MatchRuleUI : public ModuleUI {
public:
    static MatchRuleUI* create() { return createObject<MatchRuleUI>(); }
    bool init() override;

private:
    bool m_isClosable = false;
};

}  // namespace Orvanta
