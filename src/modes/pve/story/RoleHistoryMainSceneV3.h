#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The stories' tab of the hub.
class RoleHistoryMainSceneV3 : public ModuleUI {
public:
    static RoleHistoryMainSceneV3* create() { return createObject<RoleHistoryMainSceneV3>(); }
    bool init() override;
};

}  // namespace Orvanta
