/*
 * Provides one shared instance, made on first use, whose other methods report their own name
 * through NOT_BUILT and read no data.
 */
#include "features/companions/SoulMgr.h"

namespace Orvanta {

SoulMgr* SoulMgr::getInstance() {
    static SoulMgr instance;
    return &instance;
}

void SoulMgr::loadSoulCfgFromFile() {
    NOT_BUILT("SoulMgr::loadSoulCfgFromFile");
}

std::vector<SoulBuffCfg> SoulMgr::getBuffDataByCharInstanceId(int) const {
    return NOT_BUILT("SoulMgr::getBuffDataByCharInstanceId");
}

void SoulMgr::loadSoulRecord(const JsonValue&, const char*) {
    NOT_BUILT("SoulMgr::loadSoulRecord");
}

void SoulMgr::loadOnlineConfig(const JsonValue&) {
    NOT_BUILT("SoulMgr::loadOnlineConfig");
}

bool SoulMgr::needRefreshData() const {
    NOT_BUILT("SoulMgr::needRefreshData");
    return true;
}

bool SoulMgr::hasPillageData() const {
    return NOT_BUILT("SoulMgr::hasPillageData");
}

bool SoulMgr::reqRefreshData(const std::function<void(bool)>& done) {
    NOT_BUILT("SoulMgr::reqRefreshData");
    // Called with false before this method returns, so the caller must be ready for the answer
    // during the call. An empty callback is skipped.
    if (done) done(false);
    return true;
}

}  // namespace Orvanta
