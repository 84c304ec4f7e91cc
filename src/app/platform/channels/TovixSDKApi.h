#pragma once

#include <functional>
#include <string>

#include "app/platform/payment/PayParams.h"
#include "core/base/Singleton.h"

namespace Orvanta {

struct ServerReply;

// The publisher's SDK, which lives in the app's Java code: calls it, hears its results, and turns its login
// into an account of the game. Operations that answer bool tell whether the SDK has such a method.
class TovixSDKApi : public Singleton<TovixSDKApi> {
public:
    bool tovixInit();
    void login();
    void switchLogin();
    void logout();
    bool checkUpdate();
    bool installApk(const std::string& path);
    // Asks the player, then ends the game.
    bool exit();
    bool submitExtraData(const std::string& json);
    bool queryAntiAddiction();
    bool showFloatMenu();
    bool queryRealNameRegister();
    // From now on the SDK's logins and logouts lead back to the login, until the player is there again.
    bool enterGameSuccess();
    void leaveGame();
    void tovixPay(const PayParams& params);

    bool hasFunc(const std::string& name) const;
    bool hasSwitchLogin() const { return hasFunc("switch_login"); }
    bool hasLogout() const { return hasFunc("logout"); }
    bool hasAccountCenter() const { return hasFunc("account_center"); }
    int getCurrFlag() const;
    std::string getChannelId() const;

    // The SDK's results, as its Java class reports them. Called on Java's threads.
    static void nativeTovIxOnLogin(bool ok, const std::string& text);
    static void nativeTovixOnLogout();
    static void nativeTovIxOnInit(bool ok);
    static void nativeTovixOnAntiAddiction(bool isFree, bool askRealName);
    static void nativeTovIxOnCheckUpdate(bool hasUpdate, const std::string& packageUrl,
                                         const std::string& localDirectory);
    static void nativeTovIxOnPayResult(int code, const std::string& message);

    bool isInited() const { return m_isInited; }

    // Stays until replaced, as does that of logouts.
    std::function<void(bool)> m_initHandler;
    // Gets the account server's answer to a login, or why there is none. A success empties it.
    std::function<void(bool, const std::string&)> m_loginHandler;
    // Answers once.
    std::function<void(bool, const std::string&, const std::string&)> m_updateHandler;
    // Its answers name no order.
    std::function<void(bool, const std::string&)> m_payHandler;
    // The player logs out in the SDK before entering a game.
    std::function<void()> m_logoutInLoginPhaseHandler;
    bool m_isLogoutInLoginPhaseEnabled = true;

private:
    void onTovixLoginResult(bool ok, const std::string& text);
    void exchangeToken(const std::string& token);
    void onAccount(const ServerReply& reply);
    void restartLogin(const ServerReply& reply);
    void onTovixLogout();
    void onTovixInit(bool ok);
    void onTovixAntiAddiction(bool isFree, bool askRealName);
    void onTovixCheckUpdateResult(bool hasUpdate, const std::string& packageUrl,
                                  const std::string& localDirectory);
    void onAndroidPayResult(int code, const std::string& message);

    bool m_enteredGame = false;
    bool m_isInited = false;
    bool m_askedRealName = false;
    bool m_isLoginInFlight = false;
};

}  // namespace Orvanta
