/*
 * Connects the game to the plug-ins of the AnySDK framework and to WeChat. `loadPlugins` must run
 * first: it registers this object as listener and fills the plug-in map that `pay` and `payMode`
 * read. Logins and purchases store their handlers and return, and the results arrive in
 * `onActionResult` and `onPayResult`. There is one set of handlers for logins and one for
 * payments, so a new request replaces the handlers of the last.
 */
#include "app/platform/payment/PayKit.h"

#include <utility>

#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/payment/IAPWX_android.h"

namespace Orvanta {

using anysdk::framework::AgentManager;
using anysdk::framework::Credentials;
using anysdk::framework::ProductInfo;
using anysdk::framework::ProductTable;
using anysdk::framework::UserPlugin;

namespace {

constexpr const char* kMainPlugin = "500026";
// Tells no order ids.
constexpr const char* kChannelWithoutOrders = "000724";

UserPlugin* getUserPlugin() {
    return AgentManager::getInstance().getUserPlugin();
}

// Each build has its own, in the app's manifest.
Credentials getCredentials() {
    return {getAndroidApplicationMetaData("anysdk_app_key"),
            getAndroidApplicationMetaData("anysdk_app_secret"),
            getAndroidApplicationMetaData("anysdk_private_key"),
            getAndroidApplicationMetaData("anysdk_oauth_address")};
}

}  // namespace

void PayKit::loadPlugins(const TextHandler&, const TextHandler&) {
    AgentManager& agent = AgentManager::getInstance();
    // The order matters: the agent needs the credentials before it loads, and the plug-ins are
    // fetched only after loading.
    agent.init(getCredentials());
    agent.loadAllPlugins();
    if (UserPlugin* user = agent.getUserPlugin()) user->setActionListener(this);
    m_iapPlugins = agent.getIapPlugins();
    for (const auto& [id, plugin] : m_iapPlugins) {
        log("it->first: " + id + "----");
        plugin->setResultListener(this);
    }
    // WeChat reports to the same listener, so both ways of paying end in `onPayResult`.
    IAPWX_android::getInstance()->setResultListener(this);
    const auto main = m_iapPlugins.find(kMainPlugin);
    // Null when the channel lacks this plug-in; `pay` then looks at how many others there are.
    m_mainPlugin = main == m_iapPlugins.end() ? nullptr : main->second;
}

bool PayKit::isFunctionSupported(const std::string& name) const {
    UserPlugin* user = getUserPlugin();
    return user && user->isFunctionSupported(name);
}

void PayKit::login(const TextHandler& success, const TextHandler& failure) {
    m_loginSuccess = success;
    m_loginFailure = failure;
    if (UserPlugin* user = getUserPlugin()) user->login();
}

void PayKit::logout() {
    // The support check also covers a missing user plug-in, so the pointer isn't null here.
    if (isFunctionSupported("logout")) getUserPlugin()->callFunction("logout");
}

// The message may have the player's account: it stays out of the log.
void PayKit::onActionResult(int code, const std::string& message) {
    log("PayKit, onActionResult:" + std::to_string(code));
    const bool isLogin = code == 2;
    // Code 2 is a login, and 3, 5 and 6 end one without success. Other codes leave the handlers in
    // place for a result still to come.
    if (!isLogin && code != 3 && code != 5 && code != 6) return;
    // Both are taken out before either is called: a login is answered once, and a handler that
    // logs in again doesn't lose its new handlers.
    const TextHandler success = std::exchange(m_loginSuccess, nullptr);
    const TextHandler failure = std::exchange(m_loginFailure, nullptr);
    if (const TextHandler& handler = isLogin ? success : failure) handler(message);
}

void PayKit::startPurchase(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    m_paySuccess = success;
    m_payFailure = failure;
    // Kept beyond this call, since `payMode` may need them once the player has chosen.
    m_params = params;
    m_params["channel_id"] = getChannelId();
}

void PayKit::pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    startPurchase(params, success, failure);
    // The main plug-in goes first, then one that is alone. With several and no main one nothing is
    // paid yet: the purchase waits for `payMode`.
    if (m_mainPlugin)
        m_mainPlugin->payForProduct(m_products["1"]);
    else if (m_iapPlugins.size() == 1)
        m_iapPlugins.begin()->second->payForProduct(params);
}

void PayKit::payMode(const std::string& pluginId) {
    const auto plugin = m_iapPlugins.find(pluginId);
    // An unknown id is ignored, and the stored purchase stays as it was.
    if (plugin != m_iapPlugins.end()) plugin->second->payForProduct(m_params);
}

void PayKit::payWX(const PayParams& params, const PaySuccess& success, const PayFailure& failure) {
    startPurchase(params, success, failure);
    IAPWX_android::getInstance()->payForProduct(m_params);
}

std::string PayKit::getChannelId() {
    return AgentManager::getInstance().getChannelId();
}

// WeChat's results bring their order along.
std::string PayKit::getOrderId(const PayParams& info) {
    // The channel is tested first, so its fixed id wins even over an "orderId" in the result.
    // After that comes the result's own id, then the first plug-in in the map, and an empty text
    // without plug-ins.
    if (getChannelId() == kChannelWithoutOrders) return "00000000";
    if (const auto order = info.find("orderId"); order != info.end()) return order->second;
    return m_iapPlugins.empty() ? "" : m_iapPlugins.begin()->second->getOrderId();
}

void PayKit::onPayResult(int code, const std::string& message, const ProductInfo& info) {
    log("onPayResult, " + message);
    // Only 0 is a success. Every other code reaches the failure handler, and 1 just adds a log
    // line.
    if (code != 0) {
        if (code == 1) log("PayKit: the payment failed");
        if (const PayFailure failure = m_payFailure) failure(message);
        return;
    }
    PayParams paid = info;
    paid["orderId"] = getOrderId(info);
    // A copy is called, because the handler may start another purchase and so replace
    // `m_paySuccess` while it runs.
    if (const PaySuccess success = m_paySuccess) success(message, paid);
    log("PayKit: paid through channel " + getChannelId());
}

void PayKit::onRequestResult(int, const std::string&, const ProductTable& products) {
    // Replaces the whole table, whatever the result code. `pay` takes entry "1" for the main
    // plug-in.
    m_products = products;
}

}  // namespace Orvanta
