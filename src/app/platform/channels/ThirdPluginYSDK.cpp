/*
 * Passes payment, channel id and game entry on to YSDKInterface; login just stores its handlers
 * and starts nothing.
 */
#include "app/platform/channels/ThirdPluginYSDK.h"

#include "app/platform/channels/YSDKInterface.h"

namespace Orvanta {

void ThirdPluginYSDK::login(const TextHandler& success, const TextHandler& failure, bool) {
    m_loginSuccess = success;
    m_loginFailure = failure;
}

void ThirdPluginYSDK::pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    YSDKInterface::getInstance()->pay(params, success, failure);
}

std::string ThirdPluginYSDK::getChannelId() {
    return YSDKInterface::getInstance()->getChannelId();
}

// The answer is true in every case, since the call is simply passed on.
bool ThirdPluginYSDK::enterGameSuccess() {
    YSDKInterface::getInstance()->enterGameSuccess();
    return true;
}

}  // namespace Orvanta
