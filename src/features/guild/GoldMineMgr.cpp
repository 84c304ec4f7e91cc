/*
 * Answers for the gold mine with no data behind the answers: each method but getInstance passes
 * its name to NOT_BUILT, and the object holds no state.
 */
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

bool GoldMineMgr::isGetMineData(const std::string&) const {
    return NOT_BUILT("GoldMineMgr::isGetMineData");
}

// The callback gets its false before this returns, so a caller must be ready for it within the
// call. An empty callback is skipped.
bool GoldMineMgr::reqSelfMineData(bool, const std::function<void(bool)>& done) {
    NOT_BUILT("GoldMineMgr::reqSelfMineData");
    if (done) done(false);
    return false;
}

std::array<GoldMineMgr::DefendSlot, 3> GoldMineMgr::getDefendDatas() {
    NOT_BUILT("GoldMineMgr::getDefendDatas");
    // Value-initialised slots carry charId -1, so all three stand empty.
    return {};
}

bool GoldMineMgr::handleInbreakPvpShowResuilt(bool) {
    return NOT_BUILT("GoldMineMgr::handleInbreakPvpShowResuilt");
}

bool GoldMineMgr::comeBackFromPvpResult() {
    return NOT_BUILT("GoldMineMgr::comeBackFromPvpResult");
}

void GoldMineMgr::clearPvpFightingState() {
    NOT_BUILT("GoldMineMgr::clearPvpFightingState");
}

}  // namespace Orvanta
