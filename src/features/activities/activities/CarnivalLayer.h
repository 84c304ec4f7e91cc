#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The tasks of the carnival.
class CarnivalLayer : public ModuleUI {
public:
    static CarnivalLayer* create() { return createObject<CarnivalLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
