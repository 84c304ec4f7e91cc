/*
 * Keeps a single manager, created at the first getInstance and shared by its callers.
 */
#include "app/platform/IOSIapMgr.h"

namespace Orvanta {

IOSIapMgr* IOSIapMgr::getInstance() {
    static IOSIapMgr instance;
    return &instance;
}

void IOSIapMgr::pay(const PayParams&, const PaySuccess&, const PayFailure&) {
    NOT_BUILT("IOSIapMgr::pay");
}

}  // namespace Orvanta
