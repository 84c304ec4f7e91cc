/*
 * Hands out one shared StoreMgr, built when getInstance is first called; the function keeps
 * ownership, so callers hold a plain pointer and must not delete it.
 */
#include "app/platform/StoreMgr.h"

namespace Orvanta {

StoreMgr* StoreMgr::getInstance() {
    static StoreMgr instance;
    return &instance;
}

std::string StoreMgr::getStoreChannel() const {
    return NOT_BUILT("StoreMgr::getStoreChannel");
}

void StoreMgr::loadOnlineRecord(const JsonValue&) {
    NOT_BUILT("StoreMgr::loadOnlineRecord");
}

void StoreMgr::buySuccessImp(const std::string&, const JsonValue&) {
    NOT_BUILT("StoreMgr::buySuccessImp");
}

}  // namespace Orvanta
