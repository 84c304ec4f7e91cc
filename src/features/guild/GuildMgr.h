#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// The player's guild.
class GuildMgr : public Singleton<GuildMgr> {
public:
    void loadConfigs();
};

}  // namespace Orvanta
