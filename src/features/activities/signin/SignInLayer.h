#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The daily sign-in, in its older form.
class SignInLayer : public ModuleUI {
public:
    static SignInLayer* create() { return createObject<SignInLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
