#include "features/activities/ActivityMgr.h"

namespace Orvanta {

void ActivityMgr::onCostGold(int) {
    NOT_BUILT("ActivityMgr::onCostGold");
}

void ActivityMgr::onCostCopper(int) {
    NOT_BUILT("ActivityMgr::onCostCopper");
}

void ActivityMgr::onChargeGold(int) {
    NOT_BUILT("ActivityMgr::onChargeGold");
}

void ActivityMgr::resetOnceRecordFlag() {
    NOT_BUILT("ActivityMgr::resetOnceRecordFlag");
}

void ActivityMgr::claimActivity(const std::string&, int, bool) {
    NOT_BUILT("ActivityMgr::claimActivity");
}

}  // namespace Orvanta
