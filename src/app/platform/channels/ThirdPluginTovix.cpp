/*
 * Passes the channel's calls on to the TovixSDKApi bridge and leaves handlers there through which
 * the SDK's answers come back. Login answers return through finishLogin. A purchase first gets its
 * order from requestOrder, is then registered with OpenOrders, and only after that opens the pay
 * screen.
 */
#include "app/platform/channels/ThirdPluginTovix.h"

#include <utility>

#include "app/platform/channels/PublisherRoleData.h"
#include "app/platform/channels/TovixSDKApi.h"
#include "app/platform/channels/YSDKInterface.h"
#include "core/base/LockClick.h"
#include "server/pending/OpenOrders.h"

namespace Orvanta {
namespace {

constexpr long kExitLockTime = 800;

TovixSDKApi& sdk() {
    return *TovixSDKApi::getInstance();
}

}  // namespace

void ThirdPluginTovix::login(const TextHandler& success, const TextHandler& failure, bool switchAccount) {
    m_loginSuccess = success;
    m_loginFailure = failure;
    // The handler holds this, so it must not be called after the plug-in is gone. A successful
    // login or logout removes it from the bridge.
    sdk().m_loginHandler = [this](bool ok, const std::string& text) { finishLogin(ok, text); };
    if (switchAccount)
        sdk().switchLogin();
    else
        sdk().login();
}

// A failure keeps both handlers, so another attempt can still answer the same caller. A success
// uses them up.
void ThirdPluginTovix::finishLogin(bool ok, const std::string& text) {
    if (!ok) {
        // Called as a copy, since the handler may start a new login that replaces the member.
        if (const TextHandler failure = m_loginFailure) failure(text);
        return;
    }
    // Both members are emptied before the call, so handlers set by a login that starts inside it
    // are kept.
    m_loginFailure = nullptr;
    if (const TextHandler success = std::exchange(m_loginSuccess, nullptr)) success(text);
}

void ThirdPluginTovix::logout() {
    // Removed first, so that a login answer arriving after the logout no longer reaches
    // finishLogin.
    sdk().m_loginHandler = nullptr;
    sdk().logout();
}

void ThirdPluginTovix::pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    const auto onOrder = [success, failure](const PayParams& order) {
        onGetTovixPayOrder(order, success, failure);
    };
    requestOrder(params, onOrder, failure);
}

void ThirdPluginTovix::onGetTovixPayOrder(const PayParams& order, const PaySuccess& success,
                                          const PayFailure& failure) {
    // The purchase has to be waiting before the pay screen is asked for, as tovixPay itself
    // reports a failure when the screen can't be opened.
    OpenOrders::getInstance()->awaitAnswer({0, order, success, failure});
    // Captures nothing: the order and its handlers wait in OpenOrders until the answer is taken.
    sdk().m_payHandler = [](bool isPaid, const std::string& message) {
        OpenOrders::getInstance()->takeAnswer(isPaid, message);
    };
    sdk().tovixPay(order);
}

bool ThirdPluginTovix::checkUpdate(const UpdateAnswer& answer) {
    sdk().m_updateHandler = answer;
    return sdk().checkUpdate();
}

bool ThirdPluginTovix::installApk(const std::string& path) {
    return sdk().installApk(path);
}

std::string ThirdPluginTovix::getChannelId() {
    return YSDKInterface::isEnabled() ? YSDKInterface::getInstance()->getChannelId() : sdk().getChannelId();
}

bool ThirdPluginTovix::submitExtraData(const std::string& json) {
    return sdk().submitExtraData(json);
}

bool ThirdPluginTovix::hasLogoutFunc() {
    return sdk().hasLogout();
}

bool ThirdPluginTovix::hasSwitchFunc() {
    return sdk().hasSwitchLogin();
}

bool ThirdPluginTovix::showFloatMenu() {
    return sdk().showFloatMenu();
}

bool ThirdPluginTovix::queryAntiAddiction() {
    return sdk().queryAntiAddiction();
}

bool ThirdPluginTovix::enterGameSuccess() {
    return sdk().enterGameSuccess();
}

bool ThirdPluginTovix::exitApp() {
    static LockClick lock;
    // A call that the lock refuses ends here, before the logout is reported and the SDK is asked
    // to exit once more.
    if (!lock.Lock(kExitLockTime)) {
        log("double exitAppWithTovixSDK called");
        return false;
    }
    logTovixRoleLogout();
    return sdk().exit();
}

bool ThirdPluginTovix::isThirdSDKInited() {
    return sdk().isInited();
}

bool ThirdPluginTovix::manualInitThirdSDK() {
    // The outcome isn't returned here; it reaches the handler set by setThirdSDKInitHandler.
    sdk().tovixInit();
    return true;
}

bool ThirdPluginTovix::setThirdSDKInitHandler(const std::function<void(bool)>& handler) {
    sdk().m_initHandler = handler;
    return true;
}

bool ThirdPluginTovix::setLogoutInLoginPhaseHandler(const std::function<void()>& handler) {
    sdk().m_logoutInLoginPhaseHandler = handler;
    return true;
}

bool ThirdPluginTovix::enableLogoutInLoginPhaseHandler(bool enabled) {
    sdk().m_isLogoutInLoginPhaseEnabled = enabled;
    return true;
}

}  // namespace Orvanta
