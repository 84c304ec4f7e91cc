#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The duel's tab of the hub.
class PveDuelMainSceneV3 : public ModuleUI {
public:
    static PveDuelMainSceneV3* create() { return createObject<PveDuelMainSceneV3>(); }
    bool init() override;
};

}  // namespace Orvanta
