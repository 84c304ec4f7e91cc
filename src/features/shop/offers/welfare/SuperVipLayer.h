#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The service for those who charge most.
class SuperVipLayer : public ModuleUI {
public:
    static SuperVipLayer* create() { return createObject<SuperVipLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
