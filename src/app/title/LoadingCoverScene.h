#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/platform/channels/YSDKInterface.h"
#include "core/base/LockClick.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/base/RefPtr.h"
#include "server/downloads/CurlDownDelegate.h"

namespace engine {
class Button;
class Label;
class LoadingBar;
class Scene;
class TextField;
}  // namespace engine

namespace Orvanta {

struct MailData;
struct ThirdLoginResult;
enum class ServerStatus : int;

// What the title screen does now. Each step runs once, when it is asked for; the last two run every frame.
enum class CoverState : int {
    Splash = 0,
    UpdateCheck = 1,
    PackageCheck = 2,
    Login = 3,
    ServerSelection = 4,
    Idle = 5,
    DataLoading = 6,
    RecordAndConfig = 7,
    BattleLoading = 8,
    TownLoading = 9,
};

// The title screen: from the splash over login and server selection to the first battle or the town. Each of
// its concerns has a source file: LoadingCoverScene.cpp has the steps up to the login, ...Entry.cpp the way
// into a server and the first scene, ...Data.cpp the loading of data, ...Update.cpp the update check,
// ...Login.cpp the game's own login, ...SDKLogin.cpp those of the publishers, ...Servers.cpp the server
// selection.
class LoadingCoverScene : public StateEnableModuleUI, public CurlDownDelegate {
public:
    static void jumpToThisScene(bool longFade = false);
    static LoadingCoverScene* create() { return createObject<LoadingCoverScene>(); }
    // Null while another scene is shown.
    static LoadingCoverScene* getCurrent() { return s_currentLoadingCoverScene; }
    static bool isInLoadingCoverScene() { return s_currentLoadingCoverScene; }
    // Forgets that the player has entered the game.
    static void resetLoginState();
    // The next scene of this class follows the prologue.
    static void setIsEnterFromPrologue() { s_enterFromPrologue = true; }

    LoadingCoverScene();
    ~LoadingCoverScene() override;
    bool init() override;
    void onExit() override;
    void update(float dt) override;
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}

    CoverState getState() const { return m_state; }
    bool isDataThreadWorking() const;
    // Does the step of this state in the next frame.
    void setState(CoverState state);

    // One screen wait, which ends by itself after 30 s.
    void showLoginLoadingFlower(bool show);
    void _showRandomTips();

    // --- Update check.
    void getUpdateInfo();
    void downloadData();
    void onCheckUpdateVersion(bool needUpdate, const std::string&, const std::string&);
    void _gotoSplashLoginStage();
    void _startupApkDownloadTask(const std::string& url, const std::string& folder);
    void onError(int code) override;
    void onProgress(double percent, const CurlDown& download, const std::string& path) override;
    void onSuccess(const std::string& path) override;

    // --- Login. With `showOnly` nothing starts by itself.
    void showLoginUI(bool allowAutoLogin, bool showOnly);
    void showLoginOrvantaUI(bool allowAutoLogin);
    void showAutoLoginUI();
    void showSignupUI();
    void _moveUpLoginNode();
    void _moveDownLoginNode();
    void _checkLoginPass(const std::string& account, const std::string& password);
    void _checkSignup();
    void _checkOneKeySignUp();

    // --- Login through a publisher.
    void showLoginSDKUI(bool allowAutoLogin, bool showOnly);
    void doTovixLogin();
    void doTovixSwitchLogin();
    void onTovixLoginSuccess(const std::string& result);
    void onTovixLoginFailed(const std::string& message);
    void hiddenSDKLoginBtns();
    void showLoginYSDKUI(bool, bool showOnly);
    void onYSDKQQBtnClicked();
    void onYSDKYXBtnClicked();
    void ysdkShowDiffLogin();
    void ysdkCheckLoginErrorInLogin(const YSDKInterface::ErrorMsg& error);

    // --- Server selection.
    void showSelectUI();
    void _refreshSelNodeLabel(int id, const std::string& name, ServerStatus state);
    void showUserArgeementInServerSelectUI();
    bool needShowUserAgreement() const;
    bool isReadUserAgreement() const;

    // --- Into the game. Enters the selected server; the caller has taken a screen wait, which ends with it.
    void _enterGame();

    // --- Data loading.
    void initGame();
    void initArmatureDataSync();
    // The share of the armature files that are loaded.
    void initDataCallBack(float fraction);
    void updateLoadingBar(float dt);
    void updateInitDataUI(float dt);
    void initOtherDataThreadStart();

private:
    struct DataProgress;

    void leaveStage();
    void checkUpdate();
    void retryDownload();

    // Steps.
    void limitFlower(float dt);
    void runStep(float dt);
    void showSplash(float dt);
    void showSplashPicture();
    void endSplash();
    void startLogin();
    void showBasePercent();

    void bindLayout(Node* layout);
    void createTipLabel();
    static void fitBackground(Node* background);
    static void showTitle(Node* place);
    void listenToBackKey();

    // Into the game.
    void askForMails();
    void finishEntering(const std::map<std::string, MailData>& mails);
    void loadRecordAndConfig();
    void refuseRecordWithoutRole();
    void enterPrologue();
    void onConfigReceived();
    void enterFirstStage();
    void enterTown();
    void prepareTarget(Scene* target, CoverState state);
    void loadBattle(float dt);
    void loadTown(float dt);
    void showTargetProgress(float dt);

    // Login.
    void setUpLoginForm();
    void setUpSignupForm();
    void listenToField(TextField* field);
    void keepAboveKeyboard(bool isOpen);
    void leaveSignup();
    void onLoginReply(const std::string& code);

    // Login through a publisher.
    static void countLoginStart(bool& isCounted);
    void waitForSDK(bool allowAutoLogin, bool showOnly);
    void startAutoSDKLogin();
    void loginWithResult(const ThirdLoginResult& result);
    void listenToYSDK();
    void onYSDKLogin(const YSDKInterface::LoginRet& result);
    void startAutoYSDKLogin();

    // Server selection.
    void showTestGuideButton();
    void listenToLogout();
    void onStartTapped();
    void enterLater();
    void leaveServerSelection();
    void openServerList();

    // Data loading; these two run on a worker.
    static void thread_initOtherData(const std::shared_ptr<DataProgress>& data);
    static void initOtherData(const std::function<void(float)>& onProgress);

    static inline LoadingCoverScene* s_currentLoadingCoverScene = nullptr;
    static inline bool s_enterFromPrologue = false;
    static inline bool s_isEntering = false;
    // While it is set the login stays closed.
    static inline bool s_isGameEntered = false;
    static inline bool s_isFirstStageEntered = false;
    // The splash shows once in a run.
    static inline bool s_isSplashShown = false;
    // A publisher's login has begun; the analytics hear of its success once.
    static inline bool s_isFinishEventPending = false;

    CoverState m_state = CoverState::UpdateCheck;
    bool m_isStepPending = true;
    bool m_isLongFade = false;
    // The scene that loads behind this one.
    RefPtr<Scene> m_target;
    // The share of the bar that is full before the target loads.
    float m_baseFraction = 1;
    float m_targetTipsTimer = 0;
    bool m_isFlowerShown = false;
    float m_flowerTimer = 0;

    // Of the layout. The SDK's buttons and the YSDK node may be missing.
    LoadingBar* m_loadingBar = nullptr;
    Label* m_tipLabel = nullptr;
    Node* m_noFlowTipLabel = nullptr;
    Label* m_versionLabel = nullptr;
    Node* m_progressNode = nullptr;
    Node* m_loginNode = nullptr;
    Node* m_autoLoginNode = nullptr;
    Node* m_signupNode = nullptr;
    Node* m_serverSelectNode = nullptr;
    Button* m_sdkLoginBtn = nullptr;
    Button* m_sdkSwitchBtn = nullptr;
    Node* m_ysdkNode = nullptr;
    Button* m_ysdkQQBtn = nullptr;
    Button* m_ysdkWXBtn = nullptr;

    // Data loading.
    std::shared_ptr<DataProgress> m_data;
    float m_barCounter = 0;
    float m_dataTipsTimer = 0;

    // Update check.
    bool m_isDownloading = false;
    // This scene, while a download reports to it.
    RefPtr<LoadingCoverScene> m_heldByDownload;
    std::string m_packageURL;
    std::string m_packagePath;

    // Login.
    TextField* m_accountField = nullptr;
    TextField* m_passwordField = nullptr;
    TextField* m_signupAccountField = nullptr;
    TextField* m_signupPasswordField = nullptr;
    TextField* m_signupRepeatField = nullptr;
    Label* m_autoLoginAccountLabel = nullptr;
    bool m_isFirstYSDKLoginPending = true;
    bool m_skipAutoSDKLogin = false;

    // Server selection.
    int m_selectedServerId = -1;
    bool m_isSelectionOpen = false;
    bool m_isUserAgreementAccepted = true;
    LockClick m_serverListLock;
    Label* m_serverNumberLabel = nullptr;
    Label* m_serverNameLabel = nullptr;
};

}  // namespace Orvanta
