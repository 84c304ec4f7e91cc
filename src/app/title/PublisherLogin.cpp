#include "app/title/PublisherLogin.h"

#include <optional>
#include <string_view>
#include <utility>

#include "app/platform/analytics/umengadapter.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AppActivity.h"
#include "app/start/GameIniter.h"
#include "app/start/ServerSettings.h"
#include "app/title/AccountLogin.h"
#include "app/title/LoadingCoverScene.h"
#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/director/Scheduler.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "record/json/JsonReader.h"
#include "server/ServerSession.h"

namespace Orvanta {

// What a publisher's login gives: an account of the game's own.
struct ThirdLoginResult {
    std::string account;
    std::string password;

    bool isValid() const { return !account.empty(); }
};

namespace {

constexpr const char* kLogout = "logout";
constexpr std::string_view kLogin = "login:";

bool s_isSDKStartCounted = false;
bool s_isYSDKStartCounted = false;

ThirdPlugin& plugin() {
    return *ThirdPlugin::getInstance();
}

// Without an account when the text is no such result.
ThirdLoginResult parseLogin(const std::string& json) {
    JsonDocument document;
    if (!parseJson(json, document)) return {};
    return {JsonReader::getString(document, "ac", ""), JsonReader::getString(document, "pw", "")};
}

// Without the login's data.
void logRestartCommand() {
    const std::string& command = getRestartAppCommand();
    const std::string shown(command.starts_with(kLogin) ? kLogin : command);
    log("===============  *getRestartAppCommand()->" + shown);
}

// Each command is obeyed once.
bool takeLogoutCommand() {
    if (getRestartAppCommand() != kLogout) return false;
    getRestartAppCommand().clear();
    log("===============  *getRestartAppCommand() == logout");
    return true;
}

// The JSON of a login that the activity asks for.
std::optional<std::string> takeLoginCommand() {
    if (!getRestartAppCommand().starts_with(kLogin)) return std::nullopt;
    return std::exchange(getRestartAppCommand(), "").substr(kLogin.size());
}

void showButton(Button* button, bool isVisible, const std::function<void()>& onTapped) {
    if (!button) return;
    button->setVisible(isVisible);
    button->addClickEventListener([onTapped](Ref*) { onTapped(); });
}

void loginBySDK(bool switchAccount) {
    const auto toPresentCover = [](void (PublisherLogin::*onAnswer)(const std::string&)) {
        return [onAnswer](const std::string& text) {
            if (LoadingCoverScene* cover = LoadingCoverScene::getCurrent())
                (cover->publisherLogin().*onAnswer)(text);
        };
    };
    plugin().login(toPresentCover(&PublisherLogin::onTovixLoginSuccess),
                   toPresentCover(&PublisherLogin::onTovixLoginFailed), switchAccount);
}

}  // namespace

PublisherLogin::PublisherLogin(LoadingCoverScene& cover, Node* layout)
    : m_cover(cover), m_layout(cover.getLayout()) {
    bindChildren(layout, {
                             bindOptional("sdk-login-btn", m_sdkLoginBtn),
                             bindOptional("sdk-switch-btn", m_sdkSwitchBtn),
                             bindOptional("YSDK-node/qq-btn", m_ysdkQQBtn),
                             bindOptional("YSDK-node/wx-btn", m_ysdkWXBtn),
                         });
    if (m_ysdkQQBtn) m_ysdkQQBtn->addClickEventListener([this](Ref*) { onYSDKQQBtnClicked(); });
    if (m_ysdkWXBtn) m_ysdkWXBtn->addClickEventListener([this](Ref*) { onYSDKYXBtnClicked(); });
}

void PublisherLogin::countSuccess() {
    if (std::exchange(s_isFinishEventPending, false)) umengadapter::logEventCount("finish_loginSucceed ", 1);
}

void PublisherLogin::countLoginStart(bool& isCounted) {
    if (std::exchange(isCounted, true)) return;
    s_isFinishEventPending = true;
    umengadapter::logEventCount("start_loginSucceed", 1);
}

void PublisherLogin::showLoginSDKUI(bool allowAutoLogin, bool showOnly) {
    m_layout.progressNode->setVisible(false);
    m_layout.loginNode->setVisible(false);
    if (!plugin().isThirdSDKInited()) return waitForSDK(allowAutoLogin, showOnly);
    if (showOnly) return;
    countLoginStart(s_isSDKStartCounted);
    showButton(m_sdkLoginBtn, true, [this] { m_cover.showLoginUI(false, false); });
    showButton(m_sdkSwitchBtn, plugin().hasSwitchFunc(), [this] { doTovixSwitchLogin(); });
    m_cover.showLoginLoadingFlower(true);
    Node::scheduler().runOnMainThread([this, held = RefPtr(&m_cover)] { startAutoSDKLogin(); });
}

void PublisherLogin::waitForSDK(bool allowAutoLogin, bool showOnly) {
    plugin().setThirdSDKInitHandler([=](bool) {
        // Emptied first: when the SDK has failed, the login waits with a new handler.
        plugin().setThirdSDKInitHandler(nullptr);
        if (LoadingCoverScene* cover = LoadingCoverScene::getCurrent())
            cover->showLoginUI(allowAutoLogin, showOnly);
    });
    showButton(m_sdkLoginBtn, true, [] { plugin().manualInitThirdSDK(); });
    if (m_sdkSwitchBtn) m_sdkSwitchBtn->setVisible(false);
}

void PublisherLogin::startAutoSDKLogin() {
    const bool isSkipped = std::exchange(m_skipAutoSDKLogin, false);
    logRestartCommand();
    if (takeLogoutCommand()) {
        plugin().showFloatMenu();
        return Node::scheduler().runOnMainThread([this, held = RefPtr(&m_cover)] { doTovixSwitchLogin(); });
    }
    GameIniter* initer = GameIniter::getInstance();
    if (const auto command = takeLoginCommand()) {
        constexpr int kReloginByData = 2;
        plugin().showFloatMenu();
        const ThirdLoginResult result = parseLogin(*command);
        const bool isUsed = initer->getEnableRelogin() == kReloginByData && result.isValid();
        return isUsed ? loginWithResult(result) : doTovixLogin();
    }
    if (initer->hasReloginInfo()) {
        const ThirdLoginResult result = parseLogin(initer->fetchReloginInfo());
        return result.isValid() ? loginWithResult(result) : doTovixLogin();
    }
    if (isSkipped) return m_cover.showLoginLoadingFlower(false);
    doTovixLogin();
}

void PublisherLogin::loginWithResult(const ThirdLoginResult& result) {
    hiddenSDKLoginBtns();
    serverSession().setAccountName(result.account);
    m_cover.accountLogin()._checkLoginPass(result.account, result.password);
}

void PublisherLogin::hiddenSDKLoginBtns() {
    for (Button* button : {m_sdkLoginBtn, m_sdkSwitchBtn})
        if (button) button->setVisible(false);
}

void PublisherLogin::doTovixLogin() {
    loginBySDK(false);
}

void PublisherLogin::doTovixSwitchLogin() {
    m_cover.showLoginLoadingFlower(true);
    loginBySDK(true);
}

void PublisherLogin::onTovixLoginSuccess(const std::string& text) {
    m_cover.showLoginLoadingFlower(false);
    m_layout.loginNode->setVisible(false);
    m_layout.autoLoginNode->setVisible(false);
    const ThirdLoginResult result = parseLogin(text);
    if (!result.isValid()) return;
    loginWithResult(result);
    m_layout.versionLabel->setString(result.account + "_" + GetSvnVersion());
}

void PublisherLogin::onTovixLoginFailed(const std::string& message) {
    m_cover.showLoginLoadingFlower(false);
    log("The Login Failed " + message);
    if (m_sdkSwitchBtn) m_sdkSwitchBtn->setVisible(plugin().hasSwitchFunc());
    if (m_sdkLoginBtn) return m_sdkLoginBtn->setVisible(true);
    constexpr float kPause = 5;
    m_cover.scheduleOnce([this](float) { m_cover.showLoginUI(false, false); }, kPause, "showLoginUI");
}

void PublisherLogin::showLoginYSDKUI(bool, bool showOnly) {
    m_layout.progressNode->setVisible(false);
    m_layout.loginNode->setVisible(false);
    hiddenSDKLoginBtns();
    if (!m_layout.ysdkNode || !m_ysdkQQBtn || !m_ysdkWXBtn) return showNotice("fatal error ysdk node missed");
    m_layout.ysdkNode->setVisible(true);
    countLoginStart(s_isYSDKStartCounted);
    listenToYSDK();
    if (showOnly) return;
    Node::scheduler().runOnMainThread([this, held = RefPtr(&m_cover)] { startAutoYSDKLogin(); });
}

void PublisherLogin::listenToYSDK() {
    // Each answer ends the wait for it.
    const auto waitingLogin = []() -> PublisherLogin* {
        LoadingCoverScene* cover = LoadingCoverScene::getCurrent();
        if (!cover) return nullptr;
        cover->showLoginLoadingFlower(false);
        return &cover->publisherLogin();
    };
    YSDKInterface* ysdk = YSDKInterface::getInstance();
    ysdk->setLoginHandler([waitingLogin](const YSDKInterface::LoginRet& result) {
        if (PublisherLogin* login = waitingLogin()) login->onYSDKLogin(result);
    });
    ysdk->setErrorHandler([waitingLogin](const YSDKInterface::ErrorMsg& error) {
        if (PublisherLogin* login = waitingLogin()) login->ysdkCheckLoginErrorInLogin(error);
    });
    ysdk->setDiffLoginHandler([waitingLogin] {
        if (PublisherLogin* login = waitingLogin()) login->ysdkShowDiffLogin();
    });
}

void PublisherLogin::onYSDKLogin(const YSDKInterface::LoginRet& result) {
    if (!result.success) return ysdkCheckLoginErrorInLogin(result.error);
    for (Node* node : {m_layout.loginNode, m_layout.autoLoginNode, m_layout.ysdkNode})
        node->setVisible(false);
    loginWithResult({result.account, result.password});
    m_layout.versionLabel->setString(result.account + "_" + GetSvnVersion());
}

void PublisherLogin::startAutoYSDKLogin() {
    YSDKInterface* ysdk = YSDKInterface::getInstance();
    logRestartCommand();
    if (takeLogoutCommand()) return ysdk->logout();
    if (const auto command = takeLoginCommand()) {
        const ThirdLoginResult result = parseLogin(*command);
        if (result.isValid()) loginWithResult(result);
        return;
    }
    if (std::exchange(m_isFirstYSDKLoginPending, false) && ysdk->tryAutoLogin())
        m_cover.showLoginLoadingFlower(true);
}

void PublisherLogin::onYSDKQQBtnClicked() {
    constexpr int kQQ = 1;
    m_cover.showLoginLoadingFlower(true);
    YSDKInterface::getInstance()->login(kQQ);
}

void PublisherLogin::onYSDKYXBtnClicked() {
    constexpr int kWeChat = 2;
    m_cover.showLoginLoadingFlower(true);
    YSDKInterface::getInstance()->login(kWeChat);
}

void PublisherLogin::ysdkShowDiffLogin() {
    ConfirmNoticeLayer* question = ConfirmNoticeLayer::create(localized("id_ysdk_swich_user"));
    if (!question) return;
    question->m_confirmCallback = [] { YSDKInterface::getInstance()->switchUser(true); };
    question->m_cancelCallback = [] { YSDKInterface::getInstance()->switchUser(false); };
    showWindow(question);
}

void PublisherLogin::ysdkCheckLoginErrorInLogin(const YSDKInterface::ErrorMsg& error) {
    showWindow(ConfirmNoticeLayer::create(localized(error.message)));
}

}  // namespace Orvanta
