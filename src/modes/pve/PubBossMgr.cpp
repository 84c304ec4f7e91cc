#include "modes/pve/PubBossMgr.h"

namespace Orvanta {

void PubBossMgr::loadConfigFromFile() {
    NOT_BUILT("PubBossMgr::loadConfigFromFile");
}

}  // namespace Orvanta
