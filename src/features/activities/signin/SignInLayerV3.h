#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The daily sign-in.
class SignInLayerV3 : public ModuleUI {
public:
    static SignInLayerV3* create() { return createObject<SignInLayerV3>(); }
    bool init() override;
};

}  // namespace Orvanta
