#pragma once

#include <memory>
#include <optional>

#include "app/title/CoverLayout.h"
#include "core/windows/StateEnableModuleUI.h"
#include "server/transport/ScreenWait.h"

namespace Orvanta {

class AccountLogin;
class DataLoading;
class GameEntry;
class PackageUpdate;
class PublisherLogin;
class ServerSelection;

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

// The title screen: from the splash over login and server selection to the first battle or the town. It leads
// from step to step; what a step does is in a class of its own.
class LoadingCoverScene : public StateEnableModuleUI {
public:
    static void jumpToThisScene(bool longFade = false);
    static LoadingCoverScene* create() { return createObject<LoadingCoverScene>(); }
    // Null while another scene is shown.
    static LoadingCoverScene* getCurrent() { return s_currentLoadingCoverScene; }
    static bool isInLoadingCoverScene() { return s_currentLoadingCoverScene; }
    // Forgets that the player has entered the game.
    static void resetLoginState();
    // The next scene of this class follows the prologue.
    static void setIsEnterFromPrologue();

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
    // To the login, by way of the splash in a run's first title screen.
    void _gotoSplashLoginStage();
    // With `showOnly` nothing starts by itself.
    void showLoginUI(bool allowAutoLogin, bool showOnly);
    void showSelectUI();

    // One screen wait, which ends by itself after 30 s.
    void showLoginLoadingFlower(bool show);
    void _showRandomTips();
    // The share of the bar that is full before the next scene loads.
    float getBaseFraction() const { return m_baseFraction; }
    void setBaseFraction(float fraction) { m_baseFraction = fraction; }
    void showBasePercent();

    const CoverLayout& getLayout() const { return m_layout; }
    PackageUpdate& packageUpdate() { return *m_packageUpdate; }
    AccountLogin& accountLogin() { return *m_accountLogin; }
    PublisherLogin& publisherLogin() { return *m_publisherLogin; }
    ServerSelection& serverSelection() { return *m_serverSelection; }
    GameEntry& gameEntry() { return *m_gameEntry; }

private:
    void leaveStage();

    void bindLayout(Node* layout);
    void createTipLabel();
    static void fitBackground(Node* background);
    static void showTitle(Node* place);
    void listenToBackKey();

    void limitFlower(float dt);
    void runStep(float dt);
    void showSplash(float dt);
    void showSplashPicture();
    void endSplash();
    void startLogin();

    static inline LoadingCoverScene* s_currentLoadingCoverScene = nullptr;
    // The splash shows once in a run.
    static inline bool s_isSplashShown = false;

    CoverState m_state = CoverState::UpdateCheck;
    bool m_isStepPending = true;
    bool m_isLongFade = false;
    float m_baseFraction = 1;
    std::optional<ScreenWait> m_flower;
    float m_flowerTimer = 0;
    CoverLayout m_layout;

    std::unique_ptr<PackageUpdate> m_packageUpdate;
    std::unique_ptr<AccountLogin> m_accountLogin;
    std::unique_ptr<PublisherLogin> m_publisherLogin;
    std::unique_ptr<ServerSelection> m_serverSelection;
    std::unique_ptr<DataLoading> m_dataLoading;
    std::unique_ptr<GameEntry> m_gameEntry;
};

}  // namespace Orvanta
