#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// VIP levels for signing in.
class SendVipLayer : public ModuleUI {
public:
    static SendVipLayer* create() { return createObject<SendVipLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
