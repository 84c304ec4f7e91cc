#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The player's mail.
class MailUILayer : public ModuleUI {
public:
    static MailUILayer* create() { return createObject<MailUILayer>(); }
    bool init() override;
};

}  // namespace Orvanta
