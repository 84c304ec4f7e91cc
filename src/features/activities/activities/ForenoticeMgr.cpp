#include "features/activities/activities/ForenoticeMgr.h"

namespace Orvanta {

ForenoticeMgr* ForenoticeMgr::getInstance() {
    static ForenoticeMgr instance;
    return &instance;
}

void ForenoticeMgr::loadOnlineRecord(const JsonValue&) {
    NOT_BUILT("ForenoticeMgr::loadOnlineRecord");
}

}  // namespace Orvanta
