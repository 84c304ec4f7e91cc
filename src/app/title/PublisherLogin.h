#pragma once

#include <string>

#include "app/platform/channels/YSDKInterface.h"

namespace engine {
class Button;
}  // namespace engine

namespace Orvanta {

class LoadingCoverScene;
struct CoverLayout;
struct ThirdLoginResult;

// The publishers' logins. An answer may come when another title screen is shown, so it goes to the present
// one.
class PublisherLogin {
public:
    PublisherLogin(LoadingCoverScene& cover, Node* layout);

    // The analytics hear of the first success after a login has begun.
    static void countSuccess();

    void showLoginSDKUI(bool allowAutoLogin, bool showOnly);
    void doTovixLogin();
    void doTovixSwitchLogin();
    void onTovixLoginSuccess(const std::string& result);
    void onTovixLoginFailed(const std::string& message);
    void hiddenSDKLoginBtns();
    // Who has just left an account chooses the next one himself.
    void skipNextAutoLogin() { m_skipAutoSDKLogin = true; }

    void showLoginYSDKUI(bool, bool showOnly);
    void onYSDKQQBtnClicked();
    void onYSDKYXBtnClicked();
    void ysdkShowDiffLogin();
    void ysdkCheckLoginErrorInLogin(const YSDKInterface::ErrorMsg& error);

private:
    static void countLoginStart(bool& isCounted);
    void waitForSDK(bool allowAutoLogin, bool showOnly);
    void startAutoSDKLogin();
    void loginWithResult(const ThirdLoginResult& result);
    void listenToYSDK();
    void onYSDKLogin(const YSDKInterface::LoginRet& result);
    void startAutoYSDKLogin();

    static inline bool s_isFinishEventPending = false;

    LoadingCoverScene& m_cover;
    const CoverLayout& m_layout;
    // Of the layout; they may be missing.
    Button* m_sdkLoginBtn = nullptr;
    Button* m_sdkSwitchBtn = nullptr;
    Button* m_ysdkQQBtn = nullptr;
    Button* m_ysdkWXBtn = nullptr;
    bool m_isFirstYSDKLoginPending = true;
    bool m_skipAutoSDKLogin = false;
};

}  // namespace Orvanta
