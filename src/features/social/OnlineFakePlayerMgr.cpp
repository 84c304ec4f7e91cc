#include "features/social/OnlineFakePlayerMgr.h"

namespace Orvanta {

OnlineFakePlayerMgr* OnlineFakePlayerMgr::getInstance() {
    static OnlineFakePlayerMgr instance;
    return &instance;
}

void OnlineFakePlayerMgr::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("OnlineFakePlayerMgr::loadRecord");
}

std::vector<OnlineFakePlayerMiniInfo> OnlineFakePlayerMgr::getPlayers(const std::string&, int) {
    return NOT_BUILT("OnlineFakePlayerMgr::getPlayers");
}

const OnlineFakePlayerInfo* OnlineFakePlayerMgr::getDetailInfo(const std::string&) const {
    return NOT_BUILT("OnlineFakePlayerMgr::getDetailInfo");
}

void OnlineFakePlayerMgr::requestDetailInfo(const std::string&, const std::string& accountId,
                                            const std::function<void(bool, const std::string&)>& done) {
    NOT_BUILT("OnlineFakePlayerMgr::requestDetailInfo");
    if (done) done(false, accountId);
    notify(&IOnlineFakePlayerObserver::OBS_OnGetPlayerDetailInfo, false, accountId);
}

}  // namespace Orvanta
