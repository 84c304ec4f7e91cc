/*
 * Hands out one shared ShareMgr, a function-local static built on first use, so the pointer stays
 * valid between calls and is not the caller's to delete.
 */
#include "app/platform/ShareMgr.h"

namespace Orvanta {

ShareMgr* ShareMgr::getInstance() {
    static ShareMgr instance;
    return &instance;
}

void ShareMgr::loadCfgFromFile() {
    NOT_BUILT("ShareMgr::loadCfgFromFile");
}

void ShareMgr::loadOnlineRecord(const JsonValue&) {
    NOT_BUILT("ShareMgr::loadOnlineRecord");
}

void ShareMgr::loadOnlineCfg(const JsonValue&) {
    NOT_BUILT("ShareMgr::loadOnlineCfg");
}

}  // namespace Orvanta
