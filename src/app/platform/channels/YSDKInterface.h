#pragma once

#include <functional>
#include <map>
#include <string>

#include "app/platform/payment/PayParams.h"
#include "engine/base/Value.h"
#include "record/json/Json.h"

namespace Orvanta {

// A channel with its own logins and payments. This build is made without it: what needs its SDK answers that
// nothing happened, and its bookkeeping stays.
class YSDKInterface {
public:
    // The message is a key of the locale table.
    struct ErrorMsg {
        std::string message;
    };
    struct LoginRet {
        bool success = false;
        std::string account;
        std::string password;
        ErrorMsg error;
    };

    static YSDKInterface* getInstance();
    static bool isEnabled() { return false; }

    // How logins end, errors outside of one, and a phone that is logged in as somebody else.
    void setLoginHandler(std::function<void(const LoginRet&)> handler) { m_onLogin = std::move(handler); }
    void setErrorHandler(std::function<void(const ErrorMsg&)> handler) { m_onError = std::move(handler); }
    void setDiffLoginHandler(std::function<void()> handler) { m_onDiffLogin = std::move(handler); }

    bool tryAutoLogin() { return false; }
    // False while another login runs.
    bool login(int platform);
    void switchUser(bool) {}
    void logout() {}
    void joinShopLayer() {}
    std::string getChannelId() { return ""; }
    void enterGameSuccess() { m_enteredGame = true; }

    // The receipts that the player's record remembers.
    void loadRecord(JsonValue& record, JsonAllocator& allocator);

    void pay(const PayParams& params, const PaySuccess& success, const PayFailure& failure);
    // What the tables say about its payments.
    void repareCommonFactors();
    float getChargeRatio() const { return m_chargeRatio; }
    int getPayServerId() const { return m_payServerId; }

    [[gnu::format(printf, 2, 3)]] void text_log(const char* format, ...);
    void setLogHandler(std::function<void(const std::string&)> handler) { m_onLog = std::move(handler); }

    // Payments that the player can have again, each in a file of its own.
    ValueMap getRestorePayResult(const std::string& key) const;
    void saveRestorePayResult(const ValueMap& result, const std::string& key) const;
    void removeRestorePayResult(const std::string& key) const;

private:
    std::function<void(const LoginRet&)> m_onLogin;
    std::function<void(const ErrorMsg&)> m_onError;
    std::function<void()> m_onDiffLogin;
    std::function<void(const std::string&)> m_onLog;

    bool m_enteredGame = false;
    bool m_isLoginBusy = false;
    bool m_isPayBusy = false;
    PayParams m_payParams;
    PaySuccess m_paySuccess;
    PayFailure m_payFailure;
    ValueMap m_restoreReceipts;
    float m_chargeRatio = 10;
    int m_payServerId = 0;
};

}  // namespace Orvanta
