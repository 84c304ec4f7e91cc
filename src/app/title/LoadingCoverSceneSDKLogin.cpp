// The publishers' logins. An answer may come when another title screen is shown, so it goes to the present
// one.
#include <optional>
#include <string_view>
#include <utility>

#include "app/platform/analytics/umengadapter.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AppActivity.h"
#include "app/start/GameIniter.h"
#include "app/start/ServerSettings.h"
#include "app/title/LoadingCoverScene.h"
#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/director/Scheduler.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "record/json/JsonReader.h"
#include "server/WebServers.h"

namespace Orvanta {

// What a publisher's login gives: an account of the game's own.
struct ThirdLoginResult {
    std::string account;
    std::string password;

    // The account alone decides; a result with an empty password still counts.
    bool isValid() const { return !account.empty(); }
};

namespace {

constexpr const char* kLogout = "logout";
// The JSON follows directly: from login:{"ac":"abc"} the part after the six characters of the
// prefix is parsed.
constexpr std::string_view kLogin = "login:";

// Static, so a start is counted once in a run and not once for each title screen; the two kinds of
// login are counted apart.
bool s_isSDKStartCounted = false;
bool s_isYSDKStartCounted = false;

ThirdPlugin& plugin() {
    return *ThirdPlugin::getInstance();
}

// Without an account when the text is no such result.
ThirdLoginResult parseLogin(const std::string& json) {
    JsonDocument document;
    // Broken JSON and a document without "ac" both end in an empty account, so callers need to ask
    // just isValid().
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
    // The command is emptied as it is read, so it is gone even if the caller then can't use its
    // data.
    return std::exchange(getRestartAppCommand(), "").substr(kLogin.size());
}

void showButton(Button* button, bool isVisible, const std::function<void()>& onTapped) {
    // A layout may lack the button, so callers needn't check it.
    if (!button) return;
    button->setVisible(isVisible);
    button->addClickEventListener([onTapped](Ref*) { onTapped(); });
}

void loginBySDK(bool switchAccount) {
    // Wraps a member function so that the scene is looked up when the answer comes, not when the
    // login starts. With no title scene at that moment the answer is dropped.
    const auto toPresentCover = [](void (LoadingCoverScene::*onAnswer)(const std::string&)) {
        return [onAnswer](const std::string& text) {
            if (LoadingCoverScene* cover = LoadingCoverScene::getCurrent()) (cover->*onAnswer)(text);
        };
    };
    plugin().login(toPresentCover(&LoadingCoverScene::onTovixLoginSuccess),
                   toPresentCover(&LoadingCoverScene::onTovixLoginFailed), switchAccount);
}

}  // namespace

void LoadingCoverScene::countLoginStart(bool& isCounted) {
    // The exchange returns the old value: the first call gets false and counts, later ones return
    // here.
    if (std::exchange(isCounted, true)) return;
    s_isFinishEventPending = true;
    umengadapter::logEventCount("start_loginSucceed", 1);
}

// Runs again through showLoginUI() once the SDK is ready, so the nodes are hidden before anything
// is decided. With showOnly it ends there, without counting a start or logging in.
void LoadingCoverScene::showLoginSDKUI(bool allowAutoLogin, bool showOnly) {
    m_progressNode->setVisible(false);
    m_loginNode->setVisible(false);
    if (!plugin().isThirdSDKInited()) return waitForSDK(allowAutoLogin, showOnly);
    if (showOnly) return;
    countLoginStart(s_isSDKStartCounted);
    showButton(m_sdkLoginBtn, true, [this] { showLoginUI(false, false); });
    showButton(m_sdkSwitchBtn, plugin().hasSwitchFunc(), [this] { doTovixSwitchLogin(); });
    showLoginLoadingFlower(true);
    // The queued call holds a reference, so the scene still exists when the login starts.
    scheduler().runOnMainThread([cover = RefPtr(this)] { cover->startAutoSDKLogin(); });
}

// The two flags are copied into the handler and come back unchanged when the SDK has answered.
// Until then the login button starts the SDK instead of a login, and switching accounts isn't
// offered.
void LoadingCoverScene::waitForSDK(bool allowAutoLogin, bool showOnly) {
    plugin().setThirdSDKInitHandler([=](bool) {
        // Emptied first: when the SDK has failed, the login waits with a new handler.
        plugin().setThirdSDKInitHandler(nullptr);
        if (LoadingCoverScene* cover = getCurrent()) cover->showLoginUI(allowAutoLogin, showOnly);
    });
    showButton(m_sdkLoginBtn, true, [] { plugin().manualInitThirdSDK(); });
    if (m_sdkSwitchBtn) m_sdkSwitchBtn->setVisible(false);
}

// The sources are tried in a fixed order: a logout command, a login command, the relogin data, and
// last the SDK's own login. The skip flag stops just the last of them.
void LoadingCoverScene::startAutoSDKLogin() {
    // Cleared on every path, so it holds back one automatic login at most.
    const bool isSkipped = std::exchange(m_skipAutoSDKLogin, false);
    logRestartCommand();
    if (takeLogoutCommand()) {
        plugin().showFloatMenu();
        return scheduler().runOnMainThread([cover = RefPtr(this)] { cover->doTovixSwitchLogin(); });
    }
    GameIniter* initer = GameIniter::getInstance();
    if (const auto command = takeLoginCommand()) {
        constexpr int kReloginByData = 2;
        plugin().showFloatMenu();
        const ThirdLoginResult result = parseLogin(*command);
        // The command's data is used only if relogin is set to 2 and an account was found;
        // otherwise the player goes through the SDK's login.
        const bool isUsed = initer->getEnableRelogin() == kReloginByData && result.isValid();
        return isUsed ? loginWithResult(result) : doTovixLogin();
    }
    if (initer->hasReloginInfo()) {
        const ThirdLoginResult result = parseLogin(initer->fetchReloginInfo());
        return result.isValid() ? loginWithResult(result) : doTovixLogin();
    }
    // showLoginSDKUI() has already turned the waiting sign on, and no answer will come to turn it
    // off.
    if (isSkipped) return showLoginLoadingFlower(false);
    doTovixLogin();
}

void LoadingCoverScene::loginWithResult(const ThirdLoginResult& result) {
    hiddenSDKLoginBtns();
    // Set before the password is checked. The account name also decides later how the bar is
    // divided and whether a record without a character is refused.
    WebServers::getInstance()->setAccountName(result.account);
    _checkLoginPass(result.account, result.password);
}

void LoadingCoverScene::hiddenSDKLoginBtns() {
    for (Button* button : {m_sdkLoginBtn, m_sdkSwitchBtn})
        if (button) button->setVisible(false);
}

void LoadingCoverScene::doTovixLogin() {
    loginBySDK(false);
}

void LoadingCoverScene::doTovixSwitchLogin() {
    // The switch button leads straight here, so the waiting sign is turned on here and not left to
    // showLoginSDKUI().
    showLoginLoadingFlower(true);
    loginBySDK(true);
}

void LoadingCoverScene::onTovixLoginSuccess(const std::string& text) {
    showLoginLoadingFlower(false);
    m_loginNode->setVisible(false);
    m_autoLoginNode->setVisible(false);
    const ThirdLoginResult result = parseLogin(text);
    if (!result.isValid()) return;
    loginWithResult(result);
    // With the account "abc" and the version "100" the label reads "abc_100".
    m_versionLabel->setString(result.account + "_" + GetSvnVersion());
}

void LoadingCoverScene::onTovixLoginFailed(const std::string& message) {
    showLoginLoadingFlower(false);
    log("The Login Failed " + message);
    if (m_sdkSwitchBtn) m_sdkSwitchBtn->setVisible(plugin().hasSwitchFunc());
    // With a button the player can try again at will. Without one the login is shown again after
    // five seconds, so that a failure isn't the end.
    if (m_sdkLoginBtn) return m_sdkLoginBtn->setVisible(true);
    constexpr float kPause = 5;
    scheduleOnce([this](float) { showLoginUI(false, false); }, kPause, "showLoginUI");
}

void LoadingCoverScene::showLoginYSDKUI(bool, bool showOnly) {
    m_progressNode->setVisible(false);
    m_loginNode->setVisible(false);
    hiddenSDKLoginBtns();
    // Tested before the start is counted and the handlers are set, so an incomplete layout leaves
    // neither behind.
    if (!m_ysdkNode || !m_ysdkQQBtn || !m_ysdkWXBtn) return showNoBlockNotice("fatal error ysdk node missed");
    m_ysdkNode->setVisible(true);
    countLoginStart(s_isYSDKStartCounted);
    // The handlers have to be in place before the automatic login, or its answer could be missed.
    listenToYSDK();
    if (!showOnly) scheduler().runOnMainThread([cover = RefPtr(this)] { cover->startAutoYSDKLogin(); });
}

void LoadingCoverScene::listenToYSDK() {
    // Each answer ends the wait for it.
    const auto waitingCover = [] {
        LoadingCoverScene* cover = getCurrent();
        if (cover) cover->showLoginLoadingFlower(false);
        return cover;
    };
    YSDKInterface* ysdk = YSDKInterface::getInstance();
    ysdk->setLoginHandler([waitingCover](const YSDKInterface::LoginRet& result) {
        if (LoadingCoverScene* cover = waitingCover()) cover->onYSDKLogin(result);
    });
    ysdk->setErrorHandler([waitingCover](const YSDKInterface::ErrorMsg& error) {
        if (LoadingCoverScene* cover = waitingCover()) cover->ysdkCheckLoginErrorInLogin(error);
    });
    ysdk->setDiffLoginHandler([waitingCover] {
        if (LoadingCoverScene* cover = waitingCover()) cover->ysdkShowDiffLogin();
    });
}

void LoadingCoverScene::onYSDKLogin(const YSDKInterface::LoginRet& result) {
    // A refused login and an error reported by the SDK end in the same notice.
    if (!result.success) return ysdkCheckLoginErrorInLogin(result.error);
    for (Node* node : {m_loginNode, m_autoLoginNode, m_ysdkNode}) node->setVisible(false);
    loginWithResult({result.account, result.password});
    m_versionLabel->setString(result.account + "_" + GetSvnVersion());
}

// Commands go before the automatic login. A login command ends the method even when its data holds
// no account, so tryAutoLogin() isn't reached then.
void LoadingCoverScene::startAutoYSDKLogin() {
    YSDKInterface* ysdk = YSDKInterface::getInstance();
    logRestartCommand();
    if (takeLogoutCommand()) return ysdk->logout();
    if (const auto command = takeLoginCommand()) {
        const ThirdLoginResult result = parseLogin(*command);
        if (result.isValid()) loginWithResult(result);
        return;
    }
    // The flag is cleared before the attempt, so a later call doesn't try again while it stays
    // cleared. The waiting sign appears only if an attempt has really begun.
    if (std::exchange(m_isFirstYSDKLoginPending, false) && ysdk->tryAutoLogin()) showLoginLoadingFlower(true);
}

void LoadingCoverScene::onYSDKQQBtnClicked() {
    constexpr int kQQ = 1;
    // Turned on before the login, because the answer turns it off and would otherwise come too
    // early.
    showLoginLoadingFlower(true);
    YSDKInterface::getInstance()->login(kQQ);
}

void LoadingCoverScene::onYSDKYXBtnClicked() {
    constexpr int kWeChat = 2;
    showLoginLoadingFlower(true);
    YSDKInterface::getInstance()->login(kWeChat);
}

void LoadingCoverScene::ysdkShowDiffLogin() {
    ConfirmNoticeLayer* question = ConfirmNoticeLayer::create(localized("id_ysdk_swich_user"));
    if (!question) return;
    // Both answers go back to the SDK: true for the change of user, false for staying.
    question->m_confirmCallback = [] { YSDKInterface::getInstance()->switchUser(true); };
    question->m_cancelCallback = [] { YSDKInterface::getInstance()->switchUser(false); };
    showWindow(question);
}

void LoadingCoverScene::ysdkCheckLoginErrorInLogin(const YSDKInterface::ErrorMsg& error) {
    // The error's text serves as the key of the localized message. Before the game is entered a
    // notice is enough; watchChannelAccount() adds the restart later.
    showWindow(ConfirmNoticeLayer::create(localized(error.message)));
}

}  // namespace Orvanta
