#include "town/hub/MainTownScene.h"

#include "app/BackKey.h"
#include "app/platform/services/KTPlayAdapter.h"
#include "app/platform/services/MissingServices.h"
#include "app/start/BuildSwitches.h"
#include "app/title/AntiAddictionUI.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameUIWorld.h"
#include "battle/world/render/weather/WeatherAndDayNightManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Action.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/scene/Scene.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/companions/souls/PvpInbreakHandler.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/GuildMgr.h"
#include "features/social/chat/ChatUI.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/types/SystemBroadcastData.h"
#include "server/functions/WebServersActivities.h"
#include "server/functions/WebServersConfig.h"
#include "server/transport/AskedUnseen.h"
#include "stages/session/CurrentStage.h"
#include "testing/autoplay/FakeFighter.h"
#include "town/hub/ActivityStrip.h"
#include "town/hub/HubFigures.h"
#include "town/hub/PlayTimeCounter.h"
#include "town/hub/TownBuildings.h"
#include "town/hub/TownButtons.h"
#include "town/hub/TownGuides.h"
#include "town/hub/TownNews.h"
#include "town/hub/TownPanels.h"
#include "town/hub/WindowPictures.h"
#include "town/navigation/FunctionUnlocks.h"
#include "town/navigation/MainTownSceneRestoreUIStack.h"
#include "town/navigation/WindowOpening.h"
#include "town/notices/MainSceneNoticeManager.h"
#include "town/notices/NoticeManager.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {
namespace {

const FollowsRecord<MainTownScene> kFollows(&MainTownScene::followRecord);

constexpr float kOpenPause = 0.05f;
constexpr int kOpenTag = 1;
constexpr float kOnlineTimePeriod = 10;

void announceTown() {
    DramaManager::getGlobalDramaManager()->onUserEvent("mainSceneShow");
}

// Those that no event of the record keeps up to date.
void refreshRedDots() {
    NoticeManager& notices = *NoticeManager::getInstance();
    notices.updateGuildNotice();
    notices.updateTitleNotice();
    notices.updateEquipRefinceNotice();
    notices.updateEquipNotice();
    notices.updateBagEquipNotice();
}

void refreshTravelDot() {
    const AskedUnseen nobodyWaits;
    WebServersActivities::enterTravel([](bool isOk, int, int points, int) {
        if (!isOk) return;
        GameRecord::getInstance()->setCurTravelTimes(points);
        NoticeManager::getInstance()->updateTravel();
    });
}

void reportGrowth() {
    ActivityRecord& activities = *ActivityRecord::getInstance();
    activities.finishActivity(ActivityType::TeamLevel, "", GameRecord::getUserLevel());
    activities.finishActivity(ActivityType::CharacterPower, "",
                              GameRecord::getInstance()->statistics_maxCharPower);
}

}  // namespace

Scene* MainTownScene::createScene() {
    const bool isBack = s_keptTown;
    MainTownScene* town = isBack ? s_keptTown : create();
    if (!town) return nullptr;
    Scene* scene = sceneOf(town);
    if (isBack) {
        town->comeBack();
    } else if (isCacheMainTownScene()) {
        s_keptTown = town;
        town->retain();
    }
    return scene;
}

MainTownScene* MainTownScene::getHost() {
    return s_mainTownSceneself && !s_mainTownSceneself->m_isAway ? s_mainTownSceneself : nullptr;
}

void MainTownScene::releaseSelf() {
    if (s_mainTownSceneself) {
        s_mainTownSceneself->m_isAbandoned = true;
        // While it fades out it would still open what it was about to, over the login.
        s_mainTownSceneself->pause();
    }
    if (s_keptTown) std::exchange(s_keptTown, nullptr)->release();
}

void MainTownScene::setEnableUpdate(bool enabled) {
    if (MainTownScene* town = getSelf()) town->m_isUpdateEnabled = enabled;
}

void MainTownScene::refreshPlayerShow() {
    constexpr int kLeftMargin = 100;
    MainTownScene* town = getSelf();
    if (!town || !town->getPlayer()) return;
    const auto least = static_cast<float>(town->getWorld()->getWorldMinLogicPos() + kLeftMargin);
    const float most = static_cast<float>(town->getWorld()->getWorldMaxLogicPos()) - phoneSize.width / 2;
    const float x = town->getPlayer()->getPositionX();
    town->placePlayer(x < least ? least : std::min(x, most), {0, 0, 255});
}

void MainTownScene::refreshPlayerEquipShow() {
    EntityObject* player = getSelf() ? getSelf()->getPlayer() : nullptr;
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    const CharacterEntInfo* info =
        leader ? ConfigDataManager::getInstance()->getCharacterEntInfoById(leader->m_infoId) : nullptr;
    if (!player || !info) return;
    for (std::size_t piece = 0; piece < info->visual.EquipList.size(); ++piece) {
        const auto worn = leader->m_saveEquipInstanceIdMap.find(info->visual.getEquipSlot(piece));
        player->changeEquip(worn == leader->m_saveEquipInstanceIdMap.end() ? -1 : worn->second);
    }
}

void MainTownScene::refreshPlayerNameShow() {
    if (getSelf() && getSelf()->getPlayer())
        hub_figures::showPlayerName(*getSelf()->getPlayer(), {255, 255, 255});
}

MainTownScene::MainTownScene() {
    s_mainTownSceneself = this;
    startPlayTimeCounter();
}

MainTownScene::~MainTownScene() {
    MainSceneNoticeManager::getInstance()->detachMenuKeys();
    const Director& director = Director::instance();
    if (!m_isAbandoned && director.runningScene() && !director.isEnding())
        WebServersConfig::uploadFuncUnlockStatusMap([](bool) {});
    if (s_mainTownSceneself != this) return;
    s_mainTownSceneself = nullptr;
    // A fight may have begun meanwhile.
    StageGlobalInfoManager* session = findStageSession();
    if (session && session->getStageName() == "zhucheng") session->setStageName("");
}

bool MainTownScene::init() {
    m_rootNode = layout_loader::load("UI/MainScene/ZhuChengLayer.csb");
    if (!m_rootNode || !UIWorldScene::init()) return false;
    s_pCacheUIWorld = getWorld();
    TopFrameNode::getInstance()->refreshCharInfo(true);
    buildInterface();
    playHubMusic();

    KeyListener* keys = KeyListener::create();
    keys->onKeyReleased = [](KeyCode key, Event*) { processBackKeyToExit(key, false); };
    events().addListener(keys, this);
    announceTown();
    return true;
}

void MainTownScene::buildInterface() {
    addChild(m_rootNode);
    m_rootNode->inheritGlobalZOrder(kWindowZOrder);
    attachGuideLayer(this);
    m_buttons = std::make_unique<ButtonRig>(*m_rootNode, *this, [this] { return isEnableMainTownBtn(); });
    m_buttons->wire(getTownButtons(*this));
    m_panels = std::make_unique<TownPanels>(*this, *m_rootNode, *m_buttons);
    m_strip = std::make_unique<ActivityStrip>(*this, *m_rootNode, *m_buttons);
    m_buildings = std::make_unique<TownBuildings>(*this);
    m_unlocks = std::make_unique<FunctionUnlocks>(*this, *m_rootNode);
    showButton("botButtonNode/fakeBtn", FakeFighter::HasModes());
    if (Node* sign = ChildBinder(m_rootNode).optional<Node*>("botButtonNode/liveMatchBtn/searching"))
        sign->schedule([sign](float) { sign->setVisible(MultiPlayDelegate::getInstance()->isSearching()); },
                       0.1f, "liveMatchSearch");
    refreshNextFuncForecast();
}

void MainTownScene::showButton(const std::string& path, bool isShown) {
    ChildBinder(m_rootNode).g<Node*>(path)->setVisible(isShown);
}

void MainTownScene::comeBack() {
    m_isAway = false;
    hostWindows();
    if (EntHandbookUI* handbook = EntHandbookUI::m_self) handbook->removeFromParent();
    playHubMusic();
    s_pCacheUIWorld = getWorld();
    if (getWorld()) getWorld()->getWeatherManager()->replayWeatherSound();

    m_isUpdateEnabled = true;
    refreshPlayerShow();
    TopFrameNode::getInstance()->refreshCharInfo(true);
    refreshSevenDaySignUI();
    refreshNextFuncForecast();
    greetAfterComingBack();
}

// Nothing takes a tap before the tutorial has had its turn.
void MainTownScene::greetAfterComingBack() {
    constexpr float kMoment = 0.01f;
    constexpr float kChatPause = 0.8f;
    setWorldInputEnabled(false);
    disableLayerTouch();
    ChatUI::getInstance()->setEnableTouch(false);
    const auto freeChat = [](float) { ChatUI::getInstance()->setEnableTouch(true); };
    const auto freeWorld = [this, freeChat](float) {
        announceTown();
        setWorldInputEnabled(true);
        scheduleOnce(freeChat, kChatPause, "MainTownScene_createScene_3");
    };
    const auto greet = [this, freeWorld](float) {
        registerGuideEnv();  // the first visit may have ended before it
        checkUnlocksAndGuides();
        enableLayerTouch();
        scheduleOnce(freeWorld, kMoment, "MainTownScene_createScene_2");
    };
    scheduleOnce(greet, kMoment, "MainTownScene_createScene");
}

void MainTownScene::onEnter() {
    UIWorldScene::onEnter();
    PvpInbreakHandler::clearPvpFightingState();
    setEnableMultiTouch(false);
    prepareSharedNodes();
    GuildMgr::getInstance()->AddObserver(this);
    scheduler().runOnMainThread([town = RefPtr(this)] {
        if (town->isRunning()) town->settleIn();
    });

    showFightHint(true);
    if (getWorld()) getWorld()->resumeWeather();
    if (DramaManager::getGlobalDramaManager()->isPlayingGuideDrama()) {
        _zoomRightUI(true, false);
        _zoomButtomUI(true, false);
    }
    AudioManager::getInstance()->resumeBgSound();
    m_strip->showByRules();
    const auto showCommunity = [this](bool) {
        showButton("topButtonNode/shequBtn", KTPlayAdapter::hasShequBtn());
    };
    KTPlayAdapter::subscribeEnabledStatus(showCommunity);
    showCommunity(true);
    reportGrowth();
    GameRecord::getInstance()->checkLevelFuncUnlock();
}

void MainTownScene::prepareSharedNodes() {
    TopFrameNode* bar = TopFrameNode::getInstance();
    bar->removeFromParent();
    bar->setPosition(phoneSize.width / 2 - 10, phoneSize.height - 90);
}

// A frame after the entry: the scene before has let go of the bar and the chat by then.
void MainTownScene::settleIn() {
    TopFrameNode* bar = TopFrameNode::getInstance();
    bar->refreshVisualBattlePoint();
    bar->refreshCoinNum();
    ChatUI* chat = ChatUI::getInstance();
    chat->processBroadcastCache();
    MainTownSceneRestoreUIStack::getInstance()->mainTownReinit();
    if (bar->getParent() != this) addChild(bar);
    chat->removeFromParent();
    addChild(chat);

    refreshRedDots();
    NoticeManager::getInstance()->updatePolicyNotice();
    NoticeManager::getInstance()->updateFirstCash();
    refreshTravelDot();
    refreshSuperVipBtnShow();
    resetNpcPos();
    preloadWindowPictures(*this);
}

void MainTownScene::onExit() {
    m_isAway = true;
    if (const GuildMgr* guild = GuildMgr::m_self) guild->RemoveObserver(this);
    if (getWorld()) getWorld()->pauseWeather();
    KTPlayAdapter::subscribeEnabledStatus(nullptr);
    // The timer that would free the chat ends with the scene.
    if (ChatUI* chat = ChatUI::m_self) chat->setEnableTouch(true);
    stopPlayer();
    // What would have ended these waits doesn't come any more.
    m_guildWait.reset();
    while (getActionByTag(kOpenTag)) stopActionByTag(kOpenTag);
    MainTownSceneRestoreUIStack::getInstance()->endRestore();
    UIWorldScene::onExit();
}

void MainTownScene::update(float dt) {
    tickOnlineTime(dt);
    if (!m_isUpdateEnabled) return;
    UIWorldScene::update(dt);
    checkAntiAddiction();
    MainTownSceneRestoreUIStack::getInstance()->update(dt);
    NoticeManager::getInstance()->updateGlobalNoticeVisible();
    remindGuide(dt);
    if (!GameRecord::getInstance()->m_systemBroadcastDataMap.empty()) OverlapHint::getInstance();
    m_strip->update(dt);
}

void MainTownScene::tickOnlineTime(float dt) {
    if ((m_onlineSeconds += dt) < kOnlineTimePeriod) return;
    m_onlineSeconds = 0;
    ActivityRecord::getInstance()->finishActivity(ActivityType::Meal, "", 0);
}

// A tutorial may begin to wait for the town when that has long been there.
void MainTownScene::remindGuide(float dt) {
    if (!DramaManager::getGlobalDramaManager()->isPlayingGuideDrama() || (s_guideReminder -= dt) > 0) return;
    s_guideReminder = 1;
    if (isRunning()) announceTown();
}

// Offers begin and end.
void MainTownScene::followRecord() {
    reInit();
    m_strip->showByRules();
}

void MainTownScene::reInit() {
    MainTownSceneRestoreUIStack::getInstance()->mainTownReinit();
    refreshRedDots();
    m_strip->showVipMarker(!GameRecord::getInstance()->getTodayIsSign());
    TopFrameNode::getInstance()->refreshCharInfo(true);
}

bool MainTownScene::isEnableMainTownBtn() const {
    const DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    return m_areButtonsEnabled && !(dramas.isDramaPlaying() && dramas.m_isWaitUIShown);
}

void MainTownScene::openAfterWait(std::function<void()> open) {
    if (m_isAway) return;
    runAfter(*this, kOpenPause, [wait = ScreenWait(), open = std::move(open)] { open(); })->setTag(kOpenTag);
}

void MainTownScene::requestGuildInfo() {
    m_guildWait.emplace();
    GuildMgr::getInstance()->refreshMyGuildInfo();
}

void MainTownScene::OBS_OnGetMyGuildInfo(bool isOk, bool, const std::string& error) {
    // A new record asks for it, too.
    NoticeManager::getInstance()->updateGuildNotice();
    if (!std::exchange(m_guildWait, std::nullopt)) return;
    isOk ? showGuildLayer() : showGuildNotice(error);
    setWorldInputEnabled(true);
}

void MainTownScene::checkFuncUnlock() {
    m_unlocks->check();
}

void MainTownScene::registerGuideEnv() {
    m_buildings->wire();
}

void MainTownScene::checkAndShowGuide() {
    startDueTownGuides(*this);
}

void MainTownScene::showFightHint(bool isShown) {
    m_panels->showFightHint(isShown);
}

void MainTownScene::_zoomRightUI(bool isOpen, bool isAnimated) {
    m_panels->zoomRight(isOpen, isAnimated);
}

void MainTownScene::_zoomButtomUI(bool isOpen, bool isAnimated) {
    m_panels->zoomBottom(isOpen, isAnimated);
}

void MainTownScene::resetNpcPos() {
    if (getWorld()) hub_figures::scatter(*getWorld());
}

void MainTownScene::refreshNextFuncForecast() {
    m_unlocks->refreshForecast();
}

void MainTownScene::showFuncUnlockEffect(FuncUIType type) {
    m_unlocks->getAnnouncer().announceButton(type);
}

void MainTownScene::showEnvFuncUnlockEffect(FuncUIType type) {
    m_unlocks->getAnnouncer().announceBuilding(type);
}

void MainTownScene::refreshSevenDaySignUI() {
    m_strip->refreshSevenDaySignUI();
}

void MainTownScene::refreshFirstCashEnterUI() {
    m_strip->refreshFirstCashEnterUI();
}

void MainTownScene::refreshGodEquipEnterUI() {
    m_strip->refreshGodEquipEnterUI();
}

void MainTownScene::refreshSuperVipBtnShow() {
    m_strip->refreshSuperVipBtnShow();
}

void MainTownScene::refreshActivityBtnPos() {
    m_strip->refreshActivityBtnPos();
}

bool MainTownScene::checkCanShowAcGiftBtn() const {
    return ActivityStrip::checkCanShowAcGiftBtn();
}

void MainTownScene::check_notify() {
    routePushCommand();
}

void MainTownScene::checkSystemBroadcastShow() {
    startSystemBroadcasts(*this);
}

}  // namespace Orvanta
