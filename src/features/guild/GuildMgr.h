#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// The player's guild.
class GuildMgr : public Singleton<GuildMgr> {
public:
    void loadConfigs();

    // The player's own guild money.
    int getCurUserMoney() const;
    void curUserCostMoney(int amount);
};

}  // namespace Orvanta
