#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The end of a won stage of a character's story.
class RoleHistoryWinLayer : public ModuleUI {
public:
    static RoleHistoryWinLayer* create() { return createObject<RoleHistoryWinLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
