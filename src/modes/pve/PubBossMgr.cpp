#include "modes/pve/PubBossMgr.h"

namespace Orvanta {

void PubBossMgr::loadConfigFromFile() {
    NOT_BUILT("PubBossMgr::loadConfigFromFile");
}

void PubBossMgr::loadOnlineCfg(const JsonValue&) {
    NOT_BUILT("PubBossMgr::loadOnlineCfg");
}

}  // namespace Orvanta
