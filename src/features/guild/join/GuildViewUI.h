#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The guilds that the player may join.
class GuildViewUI : public ModuleUI {
public:
    static GuildViewUI* create() { return createObject<GuildViewUI>(); }
    bool init() override;
};

}  // namespace Orvanta
