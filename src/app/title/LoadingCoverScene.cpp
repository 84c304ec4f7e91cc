/*
 * Runs the title screen as a chain of states, from the update check over splash, login and server
 * selection to the loading of the next scene. setState only notes a state, and update runs its
 * step in a later frame, mostly by calling one of the helper objects that init creates. Those
 * helpers call back into the cover to set the next state, so control returns here between steps.
 * The cover also owns what they share: the bound layout, the base fraction of the bar and one
 * screen wait with a time limit.
 */
#include "app/title/LoadingCoverScene.h"

#include "app/BackKey.h"
#include "app/start/BuildSwitches.h"
#include "app/start/GameIniter.h"
#include "app/start/ModeFlags.h"
#include "app/start/ServerSettings.h"
#include "app/title/AccountLogin.h"
#include "app/title/DataLoading.h"
#include "app/title/GameEntry.h"
#include "app/title/PackageUpdate.h"
#include "app/title/PublisherLogin.h"
#include "app/title/ServerSelection.h"
#include "battle/actors/visuals/EquipVisualEffectUpdator.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/ScreenHelpers.h"
#include "core/lists/ListHelperManager.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "engine/ui/LoadingBar.h"
#include "server/ServerSession.h"
#include "stages/session/OVTransitionFade.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "testing/autoplay/FakeFighter.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {
namespace {

constexpr float kLongFade = 1.5f;
constexpr float kShortFade = 0.5f;
constexpr float kLongestFlower = 30;
// Only the first title screen of a run waits for the splash behind its fade.
float s_splashCountdown = kLongFade;

// Goes on in every scene that follows; a later title screen finds it under way.
template <class Manager>
void keepUpdating(Manager* manager, const char* key) {
    // The interval of 0 means each frame. The manager is passed by plain pointer and has to live
    // as long as the schedule.
    Director::instance().scheduler().schedule([manager](float dt) { manager->update(dt); }, manager, 0, key);
}

// Testers' keys, wherever they are in the game.
void onForceExitKey(KeyCode key) {
    processBackKeyToExit(key, true);
    if (key == KeyCode::digit9) GameIniter::getInstance()->jumpToLoginSceneInGame();
    if (key == KeyCode::f) Director::instance().scheduler().runOnMainThread(FakeFighter::toggleTestGuide);
}

void addForceExitListener() {
    // Created once and kept for the whole run. It is removed before it is added, so it stays
    // registered a single time however many title screens are opened.
    static const RefPtr<KeyListener> listener = [] {
        KeyListener* created = KeyListener::create();
        created->onKeyReleased = [](KeyCode key, Event*) { onForceExitKey(key); };
        return RefPtr(created);
    }();
    EventDispatcher& events = Director::instance().events();
    events.removeListener(listener);
    events.addListener(listener, 1);
}

// Says that the login has been shown on this device.
constexpr const char* kLoginMarkerFile = "has_show_login.cache";

// The file's existence is what counts here; its content is not read.
bool hasJoinShowLoginPhase() {
    return FileUtils::instance().fileExists(kLoginMarkerFile);
}

}  // namespace

void LoadingCoverScene::jumpToThisScene(bool longFade) {
    addForceExitListener();
    LoadingCoverScene* cover = create();
    // create gives nothing when init fails, and the running scene then stays.
    if (!cover) return;
    Scene* scene = Scene::create();
    scene->addChild(cover);
    Director& director = Director::instance();
    // With no scene running there is nothing to fade from. m_isLongFade then stays false, so a
    // splash shows its picture instead of waiting for a fade.
    if (!director.runningScene()) return director.replaceScene(scene);
    cover->m_isLongFade = longFade;
    director.replaceScene(OVTransitionFade::create(longFade ? kLongFade : kShortFade, scene));
}

void LoadingCoverScene::resetLoginState() {
    GameEntry::forget();
}

void LoadingCoverScene::setIsEnterFromPrologue() {
    DataLoading::setIsEnterFromPrologue();
}

LoadingCoverScene::LoadingCoverScene() {
    keepUpdating(VisualEffectManager::getInstance(), "globalVisualEffectManager");
    keepUpdating(AudioManager::getInstance(), "audioManager");
    keepUpdating(DramaManager::getGlobalDramaManager(), "globalDramaUpdate");
    keepUpdating(EquipVisualEffectUpdator::getInstance(), "EquipVisualEffectUpdator");
    keepUpdating(ListHelperManager::getInstance(), "ListHelperManager");
    // Set on construction, while an older cover may still be alive; leaveStage therefore clears
    // the pointer only if it is the object's own.
    s_currentLoadingCoverScene = this;
}

LoadingCoverScene::~LoadingCoverScene() {
    // The children go first, so that they give up their armatures and textures before the data is
    // removed and unused textures are dropped.
    removeAllChildren();
    for (const char* name : {"Cover_Bird", "COVERLOGO", "Cover_Peple"})
        ArmatureDataManager::instance().removeFile(std::string("CoverUI/") + name + ".ExportJson");
    TextureCache::instance().removeUnused();
    leaveStage();
}

// Replies that are still out may keep the object for long.
void LoadingCoverScene::leaveStage() {
    if (s_currentLoadingCoverScene == this) s_currentLoadingCoverScene = nullptr;
}

// Builds the screen, and fails if the layout can't be loaded. The layout is bound before the
// helpers are made, because they take the cover and work with its nodes. No state is set here: the
// members start with UpdateCheck pending, so the first update begins with it.
bool LoadingCoverScene::init() {
    LocaleManager::getInstance()->load();
    ConfigDataManager::getInstance()->loadOpTips();
    Node* layout = layout_loader::load("CoverUI/LoadingCoverLayer.csb");
    if (!layout) return false;
    addChild(layout);
    bindLayout(layout);
    m_packageUpdate = std::make_unique<PackageUpdate>(*this, layout);
    m_accountLogin = std::make_unique<AccountLogin>(*this, layout);
    m_publisherLogin = std::make_unique<PublisherLogin>(*this, layout);
    m_serverSelection = std::make_unique<ServerSelection>(*this);
    m_dataLoading = std::make_unique<DataLoading>(*this);
    m_gameEntry = std::make_unique<GameEntry>(*this);
    listenToBackKey();
    scheduleUpdate();

    ModuleUI::create();
    // Windows left from the scene before are cleared before this screen becomes the parent of new
    // ones.
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    UIWorldScene::playHubMusic();
    return true;
}

void LoadingCoverScene::bindLayout(Node* layout) {
    bindChildren(layout, {
                             bind("ProgressNode", m_layout.progressNode),
                             bind("ProgressNode/loadingBar", m_layout.loadingBar),
                             bind("LoginNode", m_layout.loginNode),
                             bind("autoLoginNode", m_layout.autoLoginNode),
                             bind("ServerSelectNode", m_layout.serverSelectNode),
                             bindOptional("YSDK-node", m_layout.ysdkNode),
                         });
    // The background and the title's place are optional, and the screen works without them.
    if (Node* background = layout->getChildByName("BgNode")) {
        fitBackground(background);
        if (Node* place = background->getChildByName("titleNode")) showTitle(place);
    }
    createTipLabel();
    if (Node* version = layout->getChildByName("version-label")) {
        m_layout.versionLabel = TTFLabelHelper::convertTextToLabelInCSB(version, 0);
        m_layout.versionLabel->setString(GetSvnVersion());
    }
}

void LoadingCoverScene::createTipLabel() {
    constexpr float kFontSize = 30;
    constexpr int kOutline = 2;
    m_layout.tipLabel = TTFLabelHelper::create("", kFontSize, TextAlign::start, 0);
    m_layout.tipLabel->enableOutline(Color4B(0, 0, 0), kOutline);
    if (Node* place = m_layout.progressNode->getChildByName("textNode2")) place->addChild(m_layout.tipLabel);
}

void LoadingCoverScene::fitBackground(Node* background) {
    background->setContentSize(kDesignSize);
    // With the anchor in the middle, scaling grows the picture evenly around the centre of the
    // screen.
    background->setAnchorPoint({0.5f, 0.5f});
    background->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    background->setScale(getScreenScale());
}

void LoadingCoverScene::showTitle(Node* place) {
    // Only the package with the other title plays the logo's armature; this one shows a plain
    // picture, and a missing picture leaves the place empty.
    if (!isUseDorvelTitle) {
        if (Sprite* picture = Sprite::create("CoverUI/velmor.png")) place->addChild(picture);
        return;
    }
    ArmatureDataManager::instance().addFile("CoverUI/COVERLOGO.ExportJson");
    Armature* logo = Armature::create("COVERLOGO");
    if (!logo) return;
    logo->getAnimation()->playWithIndex(0, -1, 1);
    place->addChild(logo);
}

void LoadingCoverScene::listenToBackKey() {
    KeyListener* listener = KeyListener::create();
    listener->onKeyReleased = [](KeyCode key, Event*) { processBackKeyToExit(key, false); };
    // Bound to this node, unlike the testers' listener, which is added with a number and stays
    // through later scenes.
    events().addListener(listener, this);
}

// A wait that this scene would have ended must not outlive it.
void LoadingCoverScene::onExit() {
    showLoginLoadingFlower(false);
    leaveStage();
    StateEnableModuleUI::onExit();
}

// Nothing runs at once, so a step or a callback may call this freely. If it is called twice before
// the next update, only the last state gets its step.
void LoadingCoverScene::setState(CoverState state) {
    m_state = state;
    m_isStepPending = true;
}

bool LoadingCoverScene::isDataThreadWorking() const {
    // There is no helper before init has made it, and then no worker either.
    return m_dataLoading && m_dataLoading->isThreadWorking();
}

void LoadingCoverScene::_gotoSplashLoginStage() {
    // The flag is touched only if the build uses a splash. The exchange returns its old value, so
    // the first call gets Splash and later ones get Login.
    const bool showsSplash = isUseSplashScreen() && !std::exchange(s_isSplashShown, true);
    setState(showsSplash ? CoverState::Splash : CoverState::Login);
}

// Picks one login by a fixed order: YSDK, then the game's own accounts, then the publisher's SDK.
// YSDK gets false in place of allowAutoLogin.
void LoadingCoverScene::showLoginUI(bool allowAutoLogin, bool showOnly) {
    if (GameEntry::isGameEntered()) return;
    if (YSDKInterface::isEnabled()) return m_publisherLogin->showLoginYSDKUI(false, showOnly);
    if (AccountLogin::isUsed()) return m_accountLogin->showLoginOrvantaUI(allowAutoLogin);
    m_publisherLogin->showLoginSDKUI(allowAutoLogin, showOnly);
}

void LoadingCoverScene::showSelectUI() {
    m_serverSelection->show();
}

void LoadingCoverScene::showLoginLoadingFlower(bool show) {
    // Asking for what is already so changes nothing, so a second show doesn't start the 30 seconds
    // again.
    if (show == m_flower.has_value()) return;
    // The wait lasts as long as the object in the optional, and emptying it ends the wait.
    m_flower = show ? std::optional(ScreenWait()) : std::nullopt;
    m_flowerTimer = show ? kLongestFlower : 0;
}

void LoadingCoverScene::_showRandomTips() {
    m_layout.tipLabel->setString(localized(ConfigDataManager::getInstance()->getOpTip()));
}

void LoadingCoverScene::update(float dt) {
    // Comes before the check for a step, so the time limit also runs while the screen is idle.
    limitFlower(dt);
    if (!m_isStepPending) return;
    // Must be decided before the step runs. A step that calls setState turns the flag on again,
    // and clearing it afterwards would lose that request. The two loading states stay pending and
    // so run each frame.
    m_isStepPending = m_state == CoverState::BattleLoading || m_state == CoverState::TownLoading;
    runStep(dt);
}

void LoadingCoverScene::limitFlower(float dt) {
    // The timer is above zero only while a wait is shown, so without one nothing is counted.
    if (m_flowerTimer <= 0) return;
    m_flowerTimer -= dt;
    if (m_flowerTimer <= 0) showLoginLoadingFlower(false);
}

void LoadingCoverScene::runStep(float dt) {
    switch (m_state) {
        case CoverState::Splash:
            return showSplash(dt);
        case CoverState::UpdateCheck:
            return m_packageUpdate->getUpdateInfo();
        case CoverState::PackageCheck:
            return m_packageUpdate->downloadData();
        case CoverState::Login:
            return startLogin();
        case CoverState::ServerSelection:
            return showSelectUI();
        // Waits for the player or a callback to set the next state.
        case CoverState::Idle:
            return;
        case CoverState::DataLoading:
            return m_dataLoading->initGame();
        case CoverState::RecordAndConfig:
            return m_gameEntry->loadRecordAndConfig();
        case CoverState::BattleLoading:
            return m_gameEntry->loadBattle(dt);
        case CoverState::TownLoading:
            return m_gameEntry->loadTown(dt);
    }
}

void LoadingCoverScene::showSplash(float dt) {
    // A long fade already covers the start, so the splash is then just a wait of the fade's 1.5
    // seconds. Otherwise the picture is shown.
    if (!m_isLongFade) return showSplashPicture();
    // update has cleared the flag for this step, so it is set again to be called in the next
    // frame.
    m_isStepPending = true;
    s_splashCountdown -= dt;
    if (s_splashCountdown > 0) return;
    setState(CoverState::Login);
    showBasePercent();
}

void LoadingCoverScene::showSplashPicture() {
    constexpr float kZOrder = 2500;
    Sprite* picture = Sprite::create("frontPage.png");
    // Without the picture the login follows at once.
    if (!picture) return endSplash();
    picture->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    picture->setGlobalZOrder(kZOrder);
    // The picture stands for 2 seconds and fades for 1.5, so endSplash runs after 3.5. No step is
    // pending in between, and the state stays Splash.
    picture->runAction(actions::sequence({actions::delay(2), actions::fadeOut(1.5f),
                                          actions::call([this] { endSplash(); }), actions::removeSelf()}));
    // Added to the scene and not to the cover, so that the cover's own opacity in endSplash
    // doesn't affect it.
    getScene()->addChild(picture);
}

void LoadingCoverScene::endSplash() {
    constexpr int kFirstOpacity = 50;
    setState(CoverState::Login);
    showBasePercent();
    setVisible(true);
    // Passes the cover's opacity on to its children; otherwise the fade from 50 to full would not
    // reach the layout.
    setCascadeOpacityEnabled(true);
    setOpacity(kFirstOpacity);
    runAction(actions::fadeIn(0.5f));
}

void LoadingCoverScene::showBasePercent() {
    // The fraction runs from 0 to 1 and the bar from 0 to 100, so 0.4 gives 40. Until initGame
    // sets another value it is 1, a full bar.
    m_layout.loadingBar->setPercent(m_baseFraction * 100);
}

// On a new device the prologue comes before the login.
void LoadingCoverScene::startLogin() {
    ServerSession* servers = &serverSession();
    // The cached account has to be loaded before its name is asked for below.
    servers->loadACCache();
    const bool hasPlayed = !StageGlobalInfoManager::ensure()->getStageName().empty();
    // All three must hold: no account, no stage in the session and no login shown before. Loading
    // then finds neither account nor character, and GameEntry opens the prologue.
    if (servers->getAccountName().empty() && !hasPlayed && !hasJoinShowLoginPhase())
        return setState(CoverState::DataLoading);
    showLoginUI(true, false);
    // Written once the login has been asked for, so later starts on this device go to the login
    // even without an account.
    FileUtils::instance().writeValueMap(kLoginMarkerFile, {{"has_show_login", Value(1)}});
}

}  // namespace Orvanta
