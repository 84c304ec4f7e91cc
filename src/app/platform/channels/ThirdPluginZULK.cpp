/*
 * Sells through IOSIapMgr, which init prepares; ThirdPlugin::getInstance calls init right after
 * creating the plug-in.
 */
#include "app/platform/channels/ThirdPluginZULK.h"

#include "app/platform/payment/IOSIapMgr.h"

namespace Orvanta {

bool ThirdPluginZULK::init() {
    IOSIapMgr::getInstance()->init();
    return true;
}

void ThirdPluginZULK::pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    IOSIapMgr::getInstance()->pay(params, success, failure);
}

}  // namespace Orvanta
