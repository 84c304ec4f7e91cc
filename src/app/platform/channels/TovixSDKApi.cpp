/*
 * Connects the game with the publisher's Java SDK: requests go out as calls by method name, and
 * answers come back through the on... methods, which call the stored handlers. A login takes two
 * steps, as the SDK's token is exchanged with the account server before the login handler hears of
 * a success. m_enteredGame decides where login and logout answers go: to the handlers before the
 * game is entered, to a new login or a restart of the app afterwards.
 */
#include "app/platform/channels/TovixSDKApi.h"

#include <cmath>
#include <cstdlib>
#include <utility>

#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/channels/YSDKInterface.h"
#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/java/AppActivity.h"
#include "app/platform/java/JavaClass.h"
#include "app/start/GameIniter.h"
#include "engine/base/Numbers.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

constexpr int kPayFailed = 1;

const JavaClass s_sdk = JavaClass::ofApp("TovixSDKApi");

template <class... Arguments>
bool call(const char* method, const Arguments&... arguments) {
    // With YSDK enabled the Java method isn't called and the result is false. For checkUpdate this
    // tells the game that no answer will come.
    return !YSDKInterface::isEnabled() && s_sdk.call(method, arguments...);
}

// Builds for tests say so in the app's manifest.
bool isUseDebugMode() {
    // Only a value that begins with 0 means debug mode; an empty one counts as release.
    return getAndroidApplicationMetaData("tovix_release_mode").starts_with('0');
}

}  // namespace

bool TovixSDKApi::tovixInit() {
    return s_sdk.call("TovIxInit");
}

void TovixSDKApi::login() {
    call("TovIxLogin");
}

void TovixSDKApi::switchLogin() {
    call("TovIxSwitchLogin");
}

void TovixSDKApi::logout() {
    call("TovIxLogout");
}

bool TovixSDKApi::checkUpdate() {
    return call("TovIxCheckUpdate");
}

bool TovixSDKApi::installApk(const std::string& path) {
    return call("TovIxInstallApk", path);
}

bool TovixSDKApi::exit() {
    return call("TovIxExit");
}

bool TovixSDKApi::submitExtraData(const std::string& json) {
    return call("TovIxSubmitExtraData", json);
}

bool TovixSDKApi::queryAntiAddiction() {
    // Lets the answer to this query ask for the real name again; see onTovixAntiAddiction.
    m_askedRealName = false;
    call("TovIxQueryAntiAddiction");
    return false;
}

bool TovixSDKApi::showFloatMenu() {
    call("TovIxShowFloatMenu");
    return false;
}

bool TovixSDKApi::queryRealNameRegister() {
    call("TovIxRealNameRegister");
    return false;
}

bool TovixSDKApi::enterGameSuccess() {
    // From here on, login and logout answers bypass the handlers, until leaveGame resets the mark.
    m_enteredGame = true;
    return call("SetEnterGameSuccess");
}

bool TovixSDKApi::hasFunc(const std::string& name) const {
    return YSDKInterface::isEnabled() || s_sdk.askBool("TovixHasFunc", true, name);
}

int TovixSDKApi::getCurrFlag() const {
    return YSDKInterface::isEnabled() ? 0 : s_sdk.askInt("TovixGetCurrFlag", 0);
}

std::string TovixSDKApi::getChannelId() const {
    return YSDKInterface::isEnabled() ? "" : s_sdk.askText("TovixGetChannelId", "");
}

void TovixSDKApi::leaveGame() {
    m_enteredGame = false;
}

void TovixSDKApi::tovixPay(const PayParams& params) {
    const auto text = [&](const char* key) {
        const auto found = params.find(key);
        return found == params.end() ? std::string() : found->second;
    };
    // A missing parameter or one that is no number becomes 0.
    const auto number = [&](const char* key) { return std::atoi(text(key).c_str()); };
    // The price is passed in whole hundredths. In floating point, 0.29 times 100 can come out just
    // below 29; rounding gives 29, where a plain cast would cut it to 28.
    const int hundredths = static_cast<int>(std::lround(readNumber(text("Product_Price")) * 100));

    const bool isOpen =
        s_sdk.call("TovIxPay2", text("orderId"), text("Product_Id"), text("Product_Name"),
                   text("Product_Desc"), hundredths, text("Role_Id"), text("Server_Id"), text("Server_Name"),
                   text("Role_Name"), text("Role_Level"), text("Vip_Level"), text("extension"),
                   number("Ratio"), number("CoinNum"), text("CoinName"), text("PartyName"));
    // Without the Java method no result would come from the SDK, so the waiting purchase is told
    // of the failure here.
    if (!isOpen) nativeTovIxOnPayResult(kPayFailed, "can't find tovix java pay method");
}

// Handlers may replace themselves while they are called: each is called as a copy.
void TovixSDKApi::onTovixLoginResult(bool ok, const std::string& text) {
    // A token is already being exchanged; another answer would start a second request beside it.
    if (m_isLoginInFlight) return;
    // Once the game is entered, a failed login changes nothing and is dropped. Before that,
    // answers are dropped when no handler waits for them.
    if (m_enteredGame ? !ok : !m_loginHandler) return;
    m_askedRealName = false;
    if (ok) return exchangeToken(text);
    // Only a failure before the game is entered gets this far, and the check above has made sure
    // that there is a handler.
    const auto handler = m_loginHandler;
    handler(false, text);
}

void TovixSDKApi::exchangeToken(const std::string& token) {
    m_isLoginInFlight = true;
    const std::string body = JsonCreator::getCustomDictJson({
        {"token", token},
        {"release_mode", isUseDebugMode() ? "false" : "true"},
        {"channel_id", ThirdPlugin::getInstance()->getChannelId()},
        {"device_info", getDeviceInfo()},
    });
    // Used for both outcomes of the request, so onAccount clears the in-flight mark either way.
    // Otherwise every later login answer would be ignored.
    const auto take = [this](const ServerReply& reply) { onAccount(reply); };
    ServerRequest({"quenmarks/loginTovix", ServerFunction::Server::account}, body,
                  {Failure::notice, harmless}, take, take)
        .send();
}

void TovixSDKApi::onAccount(const ServerReply& reply) {
    m_isLoginInFlight = false;
    // The state is looked at again because it can change while the request is under way: a logout,
    // for example, takes the handler away.
    if (m_enteredGame) return restartLogin(reply);
    if (!m_loginHandler) return;
    // A success uses the handler up, while a failure leaves it for the next attempt.
    const auto handler = reply.isOk() ? std::exchange(m_loginHandler, nullptr) : m_loginHandler;
    handler(reply.isOk(), reply.isOk() ? reply.body : reply.code);
}

// With getEnableRelogin at 1, GameIniter takes the account over. Otherwise the app restarts and
// the account travels in the command: the body abc gives login:abc.
void TovixSDKApi::restartLogin(const ServerReply& reply) {
    if (GameIniter::getInstance()->getEnableRelogin() == 1)
        GameIniter::getInstance()->relogin(reply.isOk() ? reply.body : "error");
    else
        restartAppWithCommand(reply.isOk() ? "login:" + reply.body : "login");
}

void TovixSDKApi::onTovixLogout() {
    if (!m_enteredGame) {
        const auto handler = m_logoutInLoginPhaseHandler;
        // Needs both a handler and the switch set by enableLogoutInLoginPhaseHandler; otherwise a
        // logout before the game is ignored.
        if (handler && m_isLogoutInLoginPhaseEnabled) handler();
    } else if (GameIniter::getInstance()->getEnableRelogin() == 1) {
        GameIniter::getInstance()->relogin("error");
    } else {
        restartAppWithCommand("logout");
    }
}

void TovixSDKApi::onTovixInit(bool ok) {
    // Stored first, so a handler that asks isInited already sees the new state.
    m_isInited = ok;
    if (const auto handler = m_initHandler) handler(ok);
}

void TovixSDKApi::onTovixAntiAddiction(bool isFree, bool askRealName) {
    GameRecord::getInstance()->setIsOpenAntiAddiction(!isFree);
    // The real name is asked for once at most, until queryAntiAddiction or an accepted login
    // answer clears the mark.
    if (isFree || m_askedRealName || !askRealName) return;
    m_askedRealName = true;
    queryRealNameRegister();
}

void TovixSDKApi::onTovixCheckUpdateResult(bool hasUpdate, const std::string& packageUrl,
                                           const std::string& localDirectory) {
    // Each check gets one answer. The handler is taken out before the call, so it can start
    // another check without losing its new handler.
    if (const auto handler = std::exchange(m_updateHandler, nullptr))
        handler(hasUpdate, packageUrl, localDirectory);
}

void TovixSDKApi::onAndroidPayResult(int code, const std::string& message) {
    // The handler stays in place for later results, as it holds nothing of a single purchase.
    if (const auto handler = m_payHandler) handler(code != kPayFailed, message);
}

}  // namespace Orvanta
