#include "features/companions/SoulMgr.h"

namespace Orvanta {

SoulMgr* SoulMgr::getInstance() {
    static SoulMgr instance;
    return &instance;
}

void SoulMgr::loadSoulCfgFromFile() {
    NOT_BUILT("SoulMgr::loadSoulCfgFromFile");
}

void SoulMgr::loadSoulRecord(const JsonValue&, const char*) {
    NOT_BUILT("SoulMgr::loadSoulRecord");
}

void SoulMgr::loadOnlineConfig(const JsonValue&) {
    NOT_BUILT("SoulMgr::loadOnlineConfig");
}

}  // namespace Orvanta
