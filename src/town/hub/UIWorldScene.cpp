/*
 * A scene that hosts a walkable world behind its windows. Its init puts up the loading screen and
 * starts loading the world asynchronously; the loaded world is shown only when that screen goes
 * away. Showing it brings in the player and the other figures, then checks unlocks and guides, and
 * a moment later registers the guide's targets. From then on each update drives the world, and the
 * player runs after the middle of the camera's view. The world and player pointers may be null
 * before loading and after release, so much of the code tests them first.
 */
#include "town/hub/UIWorldScene.h"

#include "app/loading/LoadingUI.h"
#include "app/start/GameIniter.h"
#include "app/start/ModeFlags.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/model/GameUIWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/AudioManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/layout/ScreenHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/ui/Button.h"
#include "features/social/profile/OnlinePlayerInfoLayer.h"
#include "features/social/ranks/OnlineFakePlayerMgr.h"
#include "modes/pve/raid/TeamRaidPreFightUI.h"
#include "record/GameRecord.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/hub/HubCamera.h"
#include "town/hub/HubFigures.h"
#include "town/hub/HubProfileOpener.h"

namespace Orvanta {
namespace {

constexpr float kStartX = 550;
constexpr float kShowPause = 0.2f;

UIWorldSceneType getHubType() {
    return StageGlobalInfoManager::ensure()->getCurUIWorldSceneType();
}

void showLoadingScreen(Node& host, const StageInfo* stage) {
    LoadingUI* loading = LoadingUI::getInstance();
    // There is one shared loading screen, and a node can have only one parent, so it must leave
    // its old scene before it is added here.
    loading->removeFromParent();
    const StageType mode = StageGlobalInfoManager::ensure()->getStageType();
    if (const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(mode, 0))
        loading->setPlayerByData(leader);
    if (stage) loading->setStoryHint(toStoryHint(stage->loadingConfig), "");
    loading->setCurTips();
    loading->startAction();
    host.addChild(loading);
}

}  // namespace

void UIWorldScene::enterUIWorldScene(bool restartsMusic) {
    // The session is told of the stage here, because init later reads the stage's map from it.
    StageGlobalInfoManager::ensure()->enterUIStage("zhucheng", UIWorldSceneType::Town, false);
    s_shouldReloadBgMusic = restartsMusic;
}

void UIWorldScene::moveCamera(float dx) {
    if (!s_pCacheUIWorld) return;
    Node& render = *s_pCacheUIWorld->getRender();
    const float x = render.getPositionX() + dx;
    // A step that would pass either end is dropped whole, not shortened. With a screen 1000 wide
    // and a world of 3000, the position stays between -2000 and 0, both excluded.
    if (x < 0 && x > phoneSize.width - static_cast<float>(s_pCacheUIWorld->getWorldMaxLogicPos()))
        render.setPositionX(x);
}

void UIWorldScene::moveCameraTo(float x) {
    // The world moves against the camera: at a screen scale of 1.5, place 400 puts the world at
    // -600. Unlike moveCamera, this applies no limits.
    if (s_pCacheUIWorld) s_pCacheUIWorld->getRender()->setPositionX(-getScreenScale() * x);
}

// The record holds the stage names of a raid as one text with commas, and one of them is drawn at
// random. An unknown key or an empty text opens nothing.
void UIWorldScene::showTeamRaidPreFightUI(const std::string& key) {
    const std::string* names = findRecord(GameRecord::getInstance()->m_raidStageNameMap, key);
    if (!names || names->empty()) return;
    TeamRaidPreFightUI* window = TeamRaidPreFightUI::create();
    if (!window) return;
    // The text isn't empty here; the draw below needs at least one name, as its upper bound is the
    // size less one.
    const std::vector<std::string> stages = splitToStringVector(*names, ",");
    window->setStage(
        stages[static_cast<std::size_t>(Random::between(0, static_cast<int>(stages.size()) - 1))]);
    showWindow(window);
}

void UIWorldScene::showOnlineProfile(const OnlineFakePlayerInfo& player) {
    // Tapping a figure while a window is open doesn't stack a profile on top of it.
    if (ModuleUI::s_waitingStack.empty()) ModuleUI::addModuleUI(OnlinePlayerInfoLayer::create(player));
}

void UIWorldScene::playHubMusic() {
    AudioManager& audio = *AudioManager::getInstance();
    // Music that already plays goes on from where it is.
    if (!audio.getBgSoundIsPlaying()) audio.playBgSound("mainScene", true, true);
}

UIWorldScene::UIWorldScene() : m_profiles(std::make_unique<HubProfileOpener>()) {}

UIWorldScene::~UIWorldScene() {
    releaseWorld();
}

bool UIWorldScene::init() {
    if (!StateEnableModuleUI::init()) return false;
    m_worldLayer = Layer::create();
    addChild(m_worldLayer);
    const StageInfo* stage = StageGlobalInfoManager::ensure()->getStageInfo();
    // The screen goes up before the load begins, since the load reports its progress to it.
    showLoadingScreen(*this, stage);
    changeWorld(stage ? stage->simpleInfo.enterMapId : "");
    m_camera = std::make_unique<HubCamera>(*this);
    hostWindows();
    return true;
}

void UIWorldScene::hostWindows() {
    scheduleUpdate();
    // Windows of the former scene are cleared before this scene becomes the parent for new ones.
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
}

Button* UIWorldScene::addCloseButton(const std::string& name, const std::function<void()>& leave) {
    constexpr float kInset = 80;
    constexpr float kUnderWindows = 999;
    Button* button = Button::create("UI/Common/UI_X.png");
    button->setPosition(phoneSize.width - kInset, phoneSize.height - kInset);
    button->addClickEventListener([leave](Ref*) {
        audio_utils::playUISound(SoundID::SD_COMMON_CLOSE);
        leave();
    });
    addChild(button, 1, name);
    // Set after the button has joined the scene, with a global order that keeps it above the world
    // but below the windows.
    button->setAllGlobalZOrder(kUnderWindows);
    return button;
}

void UIWorldScene::onEnter() {
    StateEnableModuleUI::onEnter();
    m_profiles->listen();
}

void UIWorldScene::onExit() {
    // The reverse of entering: listening ends before the base class leaves.
    m_profiles->stopListening();
    StateEnableModuleUI::onExit();
}

void UIWorldScene::update(float dt) {
    // The world is missing after a release, but the check for a jump to the login must still run
    // each frame.
    if (m_world) {
        m_world->update(dt);
        hub_figures::spreadNames(*m_world);
    }
    GameIniter::getInstance()->checkAsyncJumpToLoginSceneInGame();
}

void UIWorldScene::changeWorld(const std::string& mapId) {
    // The old world is told to leave while its player and scene are still attached; releasing then
    // cuts those links.
    if (m_world) m_world->onExit();
    releaseWorld();
    StageGlobalInfoManager& session = *StageGlobalInfoManager::ensure();
    const std::string mapFile = session.getMapFileByMapId(mapId);
    const std::string logicFile = session.getLogicFileByMapId(mapId);
    // The other players are chosen first, because the list is handed to the loader with the map.
    createOllinePlayerInfos();
    const auto report = [this, mapId](bool isFinished, float progress, float extra) {
        // This must come before the screen is told that it is complete: it sets the callback that
        // runs when the screen is removed, and that callback shows the world.
        if (isFinished) onWorldLoaded(mapId);
        getLoadingUIByType(LoadingUIType::Normal)->setIsComplete(isFinished, progress, extra);
    };
    m_world = GameWorld::createUIWorldByFileAsync(mapFile, logicFile, m_fakePlayers, report, mapId);
}

// Cuts the links between the world and this scene in both directions. The player pointer goes too,
// since the player lives in that world. Calling it again does nothing, so both a change of world
// and the destructor can use it.
void UIWorldScene::releaseWorld() {
    if (!m_world) return;
    // Another scene may have put its own world in the shared pointer; that one is left alone.
    if (s_pCacheUIWorld == m_world) s_pCacheUIWorld = nullptr;
    m_world->addPlayer(nullptr);
    m_world->setUIScene(nullptr);
    m_player = nullptr;
    m_world = nullptr;
}

void UIWorldScene::onWorldLoaded(const std::string& mapId) {
    // The exchange takes the request for new music as it reads it, so it works for one load only.
    // A negative first role id has the same effect.
    if (std::exchange(s_shouldReloadBgMusic, false) || GameRecord::getInstance()->getFirstRoleId() < 0) {
        AudioManager::getInstance()->stopAllEf();
        playHubMusic();
    }
    // The counted pointer keeps this scene alive until the loading screen lets go of the callback.
    getLoadingUIByType(LoadingUIType::Normal)->setRemoveFromParentCallback([hub = RefPtr(this), mapId] {
        // The screen may have gone on to load something else.
        if (hub->getParent()) hub->showWorld(mapId);
    });
}

// The world is entered before figures are added, and the guides come after the player is there.
void UIWorldScene::showWorld(const std::string& mapId) {
    m_world->setMapId(mapId);
    m_world->setUIScene(this);
    m_world->onEnter();
    m_world->resumeGame(true);
    createSelfPlayer();
    createOfflinePlayer();
    checkUnlocksAndGuides();
    // The guide's targets are registered a short pause later than the first guide check, after the
    // drama manager has heard that the scene shows.
    scheduleOnce(
        [this](float) {
            DramaManager::getGlobalDramaManager()->onUserEvent("mainSceneShow");
            registerGuideEnv();
        },
        kShowPause, "stageChoose");
}

void UIWorldScene::checkUnlocksAndGuides() {
    // In debug mode the unlock check is left out, but the guides are still asked.
    if (!isDebugMode) checkFuncUnlock();
    checkAndShowGuide();
}

void UIWorldScene::createSelfPlayer() {
    placePlayer(kStartX, {0, 255, 255});
}

void UIWorldScene::placePlayer(float x, const Color3B& titleColor) {
    if (!m_world) return;
    // If no figure could be made, the former player stays in place.
    if (EntityObject* player = hub_figures::addPlayer(*m_world, x, titleColor)) m_player = player;
}

void UIWorldScene::createOllinePlayerInfos() {
    if (getHubType() != UIWorldSceneType::Town) return;
    const int one = getWholeParam("main_fakeP_minNum", 1);
    const int other = getWholeParam("main_fakeP_maxNum", 1);
    // The two parameters may stand in either order: 8 and 3 draw from 3 to 8, just as 3 and 8 do.
    m_fakePlayers = OnlineFakePlayerMgr::getInstance()->getPlayers(
        "main", Random::between(std::min(one, other), std::max(one, other)));
}

void UIWorldScene::createOfflinePlayer() {
    if (getHubType() != UIWorldSceneType::Town) return createOfflinePlayerOld();
    constexpr double kSpan = 1000;
    int count = 0;
    for (const OnlineFakePlayerMiniInfo& player : m_fakePlayers) {
        // An entry without an id has no profile to open, so it gets no figure and doesn't count in
        // the spacing.
        if (player.ac.empty()) continue;
        // The span shrinks with each figure, 1000 for the first, 500 for the second, about 333 for
        // the third, so later ones gather nearer the start.
        const auto x = static_cast<float>(kSpan / ++count * Random::unit());
        hub_figures::addOnlinePlayer(*m_world, player, x, [this, id = player.ac] { m_profiles->open(id); });
    }
}

void UIWorldScene::createOfflinePlayerOld() {
    hub_figures::addRandomPlayer(*m_world, getHubType());
}

GameUIWorld* UIWorldScene::getWorld() const {
    return m_world;
}

EntityObject* UIWorldScene::getPlayer() const {
    return m_player;
}

// Sends the player towards the point of the world under the middle of the screen, kept within
// margins. In a world from 0 to 3000 the target lies between 50 and 2900: a middle of 3200 becomes
// 2900, and a player at 2500 runs 400 to the right.
void UIWorldScene::_updatePlayerPos() {
    if (!m_isWorldInputEnabled || !m_player) return stopPlayer();
    constexpr int kLeftMargin = 50;
    constexpr int kRightMargin = 100;
    const auto least = static_cast<float>(m_world->getWorldMinLogicPos() + kLeftMargin);
    const auto most = static_cast<float>(m_world->getWorldMaxLogicPos() - kRightMargin);
    // The conversion takes the world's scroll and scale into account, so the result can be
    // compared with the player's own position.
    const float middle = m_world->getRender()->convertToNodeSpace({phoneSize.width / 2, 0}).x;
    const float distance = std::max(least, std::min(middle, most)) - m_player->getPositionX();
    const LogicDir direction = distance <= 0 ? LogicDir::Left : LogicDir::Right;
    m_player->tryMoveWithDistanceBehavior(distance, EntityMoveType::Run, direction, direction);
}

void UIWorldScene::stopPlayer() {
    // The test matters because the position update also calls this when there is no player.
    if (m_player) m_player->tryStandByBehavior(EntityIdleType::Fight);
}

}  // namespace Orvanta
