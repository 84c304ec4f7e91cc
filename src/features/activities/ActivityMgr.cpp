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

}  // namespace Orvanta
