#include "features/social/OnlineFakePlayerMgr.h"

namespace Orvanta {

OnlineFakePlayerMgr* OnlineFakePlayerMgr::getInstance() {
    static OnlineFakePlayerMgr instance;
    return &instance;
}

void OnlineFakePlayerMgr::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("OnlineFakePlayerMgr::loadRecord");
}

}  // namespace Orvanta
