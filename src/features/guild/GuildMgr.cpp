#include "features/guild/GuildMgr.h"

namespace Orvanta {

void GuildMgr::loadConfigs() {
    NOT_BUILT("GuildMgr::loadConfigs");
}

}  // namespace Orvanta
