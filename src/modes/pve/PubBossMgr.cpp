/*
 * Every method passes its own name to NOT_BUILT and leaves the status cache as it was. The
 * yes-or-no questions isForceFight and trackingCost answer false, and getStatus calls back with
 * false before it returns, so its caller must be ready for the answer by then; a null callback is
 * allowed.
 */
#include "modes/pve/PubBossMgr.h"

namespace Orvanta {

void PubBossMgr::loadConfigFromFile() {
    NOT_BUILT("PubBossMgr::loadConfigFromFile");
}

void PubBossMgr::loadOnlineCfg(const JsonValue&) {
    NOT_BUILT("PubBossMgr::loadOnlineCfg");
}

void PubBossMgr::getStatus(int, const std::function<void(bool)>& done) {
    NOT_BUILT("PubBossMgr::getStatus");
    if (done) done(false);
}

void PubBossMgr::applyBossAttr(int, EntityObject*, const NPCEntInfo*) {
    NOT_BUILT("PubBossMgr::applyBossAttr");
}

bool PubBossMgr::hasPubBossDrumbuff(int) const {
    return NOT_BUILT("PubBossMgr::hasPubBossDrumbuff");
}

bool PubBossMgr::isForceFight(int) {
    NOT_BUILT("PubBossMgr::isForceFight");
    return false;
}

bool PubBossMgr::trackingCost(int) {
    NOT_BUILT("PubBossMgr::trackingCost");
    return false;
}

bool PubBossMgr::checkAndFetchGetMailInfo() {
    return NOT_BUILT("PubBossMgr::checkAndFetchGetMailInfo");
}

}  // namespace Orvanta
