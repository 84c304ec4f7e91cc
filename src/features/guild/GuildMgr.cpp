#include "features/guild/GuildMgr.h"

namespace Orvanta {

void GuildMgr::loadConfigs() {
    NOT_BUILT("GuildMgr::loadConfigs");
}

int GuildMgr::getCurUserMoney() const {
    return NOT_BUILT("GuildMgr::getCurUserMoney");
}

void GuildMgr::curUserCostMoney(int) {
    NOT_BUILT("GuildMgr::curUserCostMoney");
}

}  // namespace Orvanta
