#include "features/guild/GoldMineMgr.h"

namespace Orvanta {

GoldMineMgr* GoldMineMgr::getInstance() {
    static GoldMineMgr instance;
    return &instance;
}

void GoldMineMgr::loadCfgFromFile() {
    NOT_BUILT("GoldMineMgr::loadCfgFromFile");
}

}  // namespace Orvanta
