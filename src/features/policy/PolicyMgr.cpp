#include "features/policy/PolicyMgr.h"

namespace Orvanta {

PolicyMgr* PolicyMgr::getInstance() {
    static PolicyMgr instance;
    return &instance;
}

void PolicyMgr::onGameInited() {
    NOT_BUILT("PolicyMgr::onGameInited");
}

}  // namespace Orvanta
