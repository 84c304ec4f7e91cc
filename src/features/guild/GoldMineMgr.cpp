#include "features/guild/GoldMineMgr.h"

namespace Orvanta {

GoldMineMgr* GoldMineMgr::getInstance() {
    static GoldMineMgr instance;
    return &instance;
}

void GoldMineMgr::loadCfgFromFile() {
    NOT_BUILT("GoldMineMgr::loadCfgFromFile");
}

void GoldMineMgr::loadOnlineConfig(const JsonValue&) {
    NOT_BUILT("GoldMineMgr::loadOnlineConfig");
}

}  // namespace Orvanta
