/*
 * Hands out one shared CollectPropMgr, a static local that getInstance builds on its first call,
 * so callers must not delete it.
 */
#include "features/characters/CollectPropMgr.h"

namespace Orvanta {

CollectPropMgr* CollectPropMgr::getInstance() {
    static CollectPropMgr instance;
    return &instance;
}

void CollectPropMgr::loadConfigFromFile() {
    NOT_BUILT("CollectPropMgr::loadConfigFromFile");
}

void CollectPropMgr::loadOnlineConfig(const JsonValue&) {
    NOT_BUILT("CollectPropMgr::loadOnlineConfig");
}

}  // namespace Orvanta
