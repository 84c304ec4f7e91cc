#include "features/policy/PolicyMgr.h"

namespace Orvanta {

PolicyMgr* PolicyMgr::getInstance() {
    static PolicyMgr instance;
    return &instance;
}

void PolicyMgr::onGameInited() {
    NOT_BUILT("PolicyMgr::onGameInited");
}

void PolicyMgr::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("PolicyMgr::loadRecord");
}

void PolicyMgr::loadConfig(const JsonValue&) {
    NOT_BUILT("PolicyMgr::loadConfig");
}

}  // namespace Orvanta
