#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The player's guild.
class GuildMainUI : public ModuleUI {
public:
    static GuildMainUI* create() { return createObject<GuildMainUI>(); }
    bool init() override;
};

}  // namespace Orvanta
