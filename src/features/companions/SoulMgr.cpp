#include "features/companions/SoulMgr.h"

namespace Orvanta {

SoulMgr* SoulMgr::getInstance() {
    static SoulMgr instance;
    return &instance;
}

void SoulMgr::loadSoulCfgFromFile() {
    NOT_BUILT("SoulMgr::loadSoulCfgFromFile");
}

}  // namespace Orvanta
