#include "battle/world/scene/GameFrame.h"

#include "app/start/GameIniter.h"
#include "app/start/ModeFlags.h"
#include "battle/actors/drops/DropObj.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/ChooseUI.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/fight/Opponents.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/AssistSummoner.h"
#include "battle/world/scene/BattleBoards.h"
#include "battle/world/scene/BattleDarkness.h"
#include "battle/world/scene/BattleDrops.h"
#include "battle/world/scene/BattleEnding.h"
#include "battle/world/scene/BattleParty.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/BattleTalks.h"
#include "battle/world/scene/MapChanger.h"
#include "battle/world/scene/ModeRules.h"
#include "battle/world/scene/MovieCover.h"
#include "battle/world/scene/NoticeBoard.h"
#include "battle/world/scene/NpcSpawner.h"
#include "battle/world/scene/PositionHint.h"
#include "battle/world/scene/TowerRules.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/Logging.h"
#include "core/layout/ScreenHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/HpStrip.h"
#include "engine/base/StepTimer.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "features/activities/missions/MissionManager.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr double kBattleFrameTime = 1.0 / 60;
constexpr double kUsualFrameTime = 1.0 / 30;

DramaManager& dramas() {
    return *DramaManager::getGlobalDramaManager();
}

}  // namespace

Scene* GameFrame::createScene() {
    const StepTimer timer("GameFrame::createScene");
    Scene* scene = Scene::create();
    if (GameFrame* frame = create()) scene->addChild(frame);
    return scene;
}

GameFrame* GameFrame::create() {
    const RefPtr<GameFrame> frame = adopt(new GameFrame);
    s_pCurFrame = frame;
    if (!frame->init()) return nullptr;
    frame->retain();
    return autoreleased(frame.get());
}

void GameFrame::_initFirstCharEnterStage() {
    const std::string stageName = "stage1";
    StageRecordManager::getInstance()->setCurStageName(stageName);
    StageGlobalInfoManager::renew()->enterStage(stageName);
    MissionManager::getInstance()->prepareStageTasks(stageName, currentStageInfo());
}

GameFrame::GameFrame()
    : m_maps(std::make_unique<MapChanger>(*this)),
      m_party(std::make_unique<BattleParty>(*this)),
      m_drops(std::make_unique<BattleDrops>()),
      m_outcome(std::make_unique<StageOutcome>(*this)),
      m_modeRules(std::make_unique<ModeRules>(*this)),
      m_towerRules(std::make_unique<TowerRules>(*this)),
      m_talks(std::make_unique<BattleTalks>(*this)),
      m_movieCover(std::make_unique<MovieCover>(*this)),
      m_posHint(std::make_unique<PositionHint>(*this)),
      m_darkness(std::make_unique<BattleDarkness>(*this)) {}

GameFrame::~GameFrame() {
    // A battle that has followed at once shares the session, the scripts and the caches.
    const bool isLast = s_pCurFrame == this || !s_pCurFrame;
    if (s_pCurFrame == this) s_pCurFrame = nullptr;
    isLogicPauseMusic = false;
    m_drops.reset();
    m_player = nullptr;
    if (m_world) m_world->setGameFrame(nullptr);
    m_world = nullptr;
    removeAllChildren();
    if (isLast) releaseBattleResources();
}

void GameFrame::releaseBattleResources() {
    if (StageGlobalInfoManager* session = findStageSession()) session->clearWorldData();
    LuaScriptEngine::getInstance()->clearAll();
    Director::instance().setAnimationInterval(kUsualFrameTime);
    ArmatureCache* cache = ArmatureCache::getInstance();
    cache->clearWorldCache();
    cache->resetDamageValueCache();
    cache->resetMonsterDamageValueCache();
    cache->resetRecoverDamageValueCache();
    AudioManager::getInstance()->clearSoundData();
    // The battle's nodes let go of their textures when this turn ends.
    scheduler().runOnMainThread([] { TextureCache::instance().removeUnused(); });
}

bool GameFrame::init() {
    if (!Layer::init()) return false;
    Director::instance().setAnimationInterval(kBattleFrameTime);
    m_stageName = stageSession().getStageName();
    // The battle before may still live for a moment.
    LuaScriptEngine::getInstance()->clearAll();

    m_worldLayer = Layer::create();
    addChild(m_worldLayer);
    m_boards = std::make_unique<BattleBoards>(*this);
    addTipsContainer();
    addTouchLayer();
    addBossHpStrip();
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    return true;
}

void GameFrame::addTipsContainer() {
    m_tipsContainer = TipsContainer::create();
    addAt(*this, m_tipsContainer, {130, Director::instance().getWinSize().height - 190}, kBoardZ);
}

void GameFrame::addTouchLayer() {
    Layer* layer = Layer::create();
    addAt(*this, layer, {}, kCoverZ);
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch*, Event*) {
        const bool isForDrama = dramas().isDramaPlaying();
        isForDrama ? dramas().onUserPress() : hideAlertBoard();
        return isForDrama;
    };
    events().addListener(listener, layer);
}

void GameFrame::addBossHpStrip() {
    const StageMode& mode = currentMode();
    const HpStrip::Look look{
        .isShort = mode.hasFloors, .writesPoints = mode.hasSharedBoss, .countsBars = !mode.isOnlyWatched};
    m_bossHpStrip = mode.hasFloors ? HpStrip::create("UI/FightUI/UI_BosshT.png", "UI/FightUI/UI_BosshT2.png",
                                                     "UI/FightUI/UI_BosshT2.png", look)
                                   : HpStrip::create("UI/FightUI/UI_Bossh1.png", "UI/FightUI/UI_Bossh3.png",
                                                     "UI/FightUI/UI_Bossh4.png", look);
    m_bossHpStrip->setBoss(true);
    m_bossHpStrip->setVisible(false);
    addAt(*this, m_bossHpStrip, {phoneSize.width - 500, phoneSize.height - 65}, kBoardZ);
}

bool GameFrame::getIsDoingTiantiWinEff() const {
    return m_towerRules->isDoingWinEffect();
}

void GameFrame::setIsDoingTiantiWinEff(bool value) {
    m_towerRules->setIsDoingWinEffect(value);
}

bool GameFrame::getWinCheckEnemyAllDie() const {
    return m_world && m_world->opponents().areBeaten();
}

void GameFrame::setWinCheckEnemyAllDie(bool value) {
    if (m_world) m_world->opponents().setMet(value);
}

OperateLayer& GameFrame::ensureControls() {
    if (m_operateLayer) return *m_operateLayer;
    // What the town still plays would hold them back. Its lessons come again, and each end begins the next.
    while (dramas().isDramaPlaying()) {
        dramas().m_dramaEndCallback = nullptr;
        dramas().stopPlayWorldDrama();
    }
    m_operateLayer = OperateLayer::create();
    addChild(m_operateLayer);
    m_operateLayer->attachGuideLayer(m_operateLayer);
    checkHasShowPosHintUI();
    return *m_operateLayer;
}

void GameFrame::onEnter() {
    StateEnableModuleUI::onEnter();
    m_hasEntered = true;
    scheduleUpdate();
}

void GameFrame::update(float dt) {
    // A battle that another has replaced stays on stage until the turn ends.
    if (s_pCurFrame != this) return;
    GameIniter::getInstance()->checkAsyncJumpToLoginSceneInGame();
    MultiPlayDelegate::getInstance()->update(dt);
    if (currentMode().hasFloors)
        m_towerRules->_checkInTiantiDie(dt);
    else
        m_outcome->_updateWinListener(dt);
    updateDropObj(dt);
    updateBossHpStrip();

    // Kept: a door changes the world in the midst of its update.
    const RefPtr<GameWorld> world = m_world;
    if (m_isLogicPaused || !world) return;
    if (getIsEnd()) return world->updateWhenEnd(dt);
    if (m_operateLayer && !world->getIsPause() && !dramas().isDramaPlaying()) m_operateLayer->updateLogic(dt);
    world->update(dt);
    updatePosHintUI();
    m_talks->_updateTalkArm();
    if (!getIsPreEnd()) updateStageTime(dt);
}

void GameFrame::updateBossHpStrip() {
    const bool isWanted = m_operateLayer && m_operateLayer->getIsShowHpStrip() && !dramas().isDramaPlaying();
    m_bossHpStrip->setVisible(isWanted && !m_bossHpStrip->getEntInfoId().empty() && !getIsPreEnd());
}

void GameFrame::updateStageTime(float dt) {
    if (!m_world->getIsPause() && !m_world->getIsPauseLogic() && !m_world->getIsLoading())
        MissionManager::getInstance()->checkStageTaskIsComplete(m_stageName);
    else if (!m_world->getIsPauseExceptTime())
        return;
    if (dramas().isDramaPlaying()) return;
    stageSession().updateStageUseTime(dt);
    m_tipsContainer->update(dt);
}

void GameFrame::changeWorld(const std::string& mapId, float posX, bool playMusicAfterLoad) {
    m_maps->changeWorld(mapId, posX, playMusicAfterLoad);
}

void GameFrame::pauseOnLogic() {
    pause();
    m_isLogicPaused = true;
    if (!m_world) return;
    m_world->pauseGame(true);
    m_world->setAllUpdateTimeScaleWithTime(-1, 0);
    // What the world is about to do waits, too: it could open a drama over the pause.
    m_world->getRender()->pause();
    AudioManager::getInstance()->pauseAllEffect();
    isLogicPauseMusic = true;
}

void GameFrame::resumeOnLogic() {
    resume();
    m_isLogicPaused = false;
    if (!m_world) return;
    m_world->resumeGame(true);
    m_world->setAllUpdateTimeScaleWithTime(-1, 1);
    m_world->getRender()->resume();
    AudioManager::getInstance()->resumeAllEffect();
    isLogicPauseMusic = false;
}

void GameFrame::setVisibleExceptEnv(bool visible) {
    if (m_operateLayer) m_operateLayer->setVisible(visible);
    if (m_world) m_world->setAllLogicVisible(visible);
}

void GameFrame::checkAndShowGuide(const char* dramaName) {
    dramas().m_curGuideHelper = m_operateLayer;
    if (isDebugMode || getIsGuideDramaDone()) return m_outcome->finishStageScript();
    m_outcome->begin([this, name = std::string(dramaName)] {
        dramas().m_curGuideHelper = &ensureControls();
        dramas().startPlayWorldDrama(name);
    });
}

bool GameFrame::isOfCurrentStage() const {
    return m_stageName == stageSession().getStageName();
}

EntityObject* GameFrame::getNPCByName(const std::string& name) const {
    return m_world ? m_world->getNPCByName(name) : nullptr;
}

const std::string& GameFrame::getCurMapId() const {
    return m_world ? m_world->getMapId() : StringDefine::EMPTY_STR;
}

std::string GameFrame::getBehaviorLogCharInfoMsg() const {
    if (!isMailBehaviorMode) return "";
    const CharacterData* role = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    return createStringFromFormat("_curBp:%d,curHp:%d", role ? role->getVisualBattlePoint() : 0,
                                  m_player ? static_cast<int>(m_player->getCurHp()) : 0);
}

EntityObject* GameFrame::addEntityByParam(const AddEntityParam& param) {
    return NpcSpawner(*this).addEntityByParam(param);
}

void GameFrame::changePlayer(EntityObject* entity) {
    m_party->changePlayer(entity);
}

EntityObject* GameFrame::summonAssistEnt(int aidInstanceId) {
    return AssistSummoner(*this).summonAssistEnt(aidInstanceId);
}

EntityObject* GameFrame::summonAssistEntByInfoId(const std::string& aidInfoId) {
    return AssistSummoner(*this).summonAssistEntByInfoId(aidInfoId);
}

void GameFrame::createANpcForTest(float x, float y, const std::string& name, int activateType, int appearType,
                                  float activatePos) {
    NpcSpawner(*this).createANpcForTest(x, y, name, {activateType, appearType, activatePos});
}

void GameFrame::addDropObj(DropObj* drop) {
    if (!drop || !m_world) return;
    m_drops->add(drop);
    m_world->getRender()->addToLayer(kRoadLayer, drop);
}

void GameFrame::updateDropObj(float dt) {
    m_drops->update(dt);
}

const RefVector<DropObj>& GameFrame::getDropObjs() const {
    return m_drops->getAll();
}

void GameFrame::securityLockDropCallback(DropObj* drop, BaseObject* owner) {
    m_drops->lock(drop, owner);
}

void GameFrame::securityUnLockDropCallback(DropObj* drop) {
    if (m_drops->unlock(drop)) m_outcome->onDropPickedUp(m_drops->areAllUnlocked());
}

void GameFrame::addWinFailedChecker(const WinFailedParam& param) {
    m_outcome->addWinFailedChecker(param);
}

void GameFrame::checkWinCondition(float) {
    m_outcome->checkWinCondition();
}

void GameFrame::win(const std::string& script) {
    m_outcome->win(script);
}

void GameFrame::lose(const std::string& script, bool canReborn, const std::string& reason) {
    m_outcome->lose(script, canReborn, reason);
}

void GameFrame::realWinLogic() {
    m_outcome->realWinLogic();
}

void GameFrame::showNormalFailLayer(bool canReborn, const std::string& reason) {
    BattleEnding(*this).showNormalFailLayer(canReborn, reason);
}

void GameFrame::doStageDoneScriptCallback() {
    m_outcome->doStageDoneScriptCallback();
}

void GameFrame::onStageTaskSuccess(int taskIndex, const std::string&) {
    if (!getIsEnd())
        LuaScriptEngine::getInstance()->onStageTaskSuccess(currentStageInfo().stageScriptFile, taskIndex + 1);
}

bool GameFrame::isInCriticalTimeArrival() const {
    return m_operateLayer && m_operateLayer->isInCriticalTime();
}

void GameFrame::dramaTalk(const std::string& speakerName, const std::string& text) {
    m_talks->dramaTalk(speakerName, text);
}

void GameFrame::endDramaTalk() {
    m_talks->endDramaTalk();
}

void GameFrame::addMovieCover(float seconds) {
    m_movieCover->add(seconds);
}

void GameFrame::delMovieCover(float seconds) {
    m_movieCover->remove(seconds);
}

void GameFrame::restoreControls() {
    m_movieCover->restoreControls();
}

void GameFrame::addMovieSkipBtn() {
    m_movieCover->addSkipButton();
}

void GameFrame::delMovieSkipBtn() {
    m_movieCover->removeSkipButton();
}

void GameFrame::checkHasShowPosHintUI() {
    m_posHint->check();
}

void GameFrame::showPosHintUI(float length) {
    m_posHint->show(length);
}

void GameFrame::hidePosHintUI() {
    m_posHint->hide();
}

void GameFrame::updatePosHintUI() {
    m_posHint->update();
}

void GameFrame::showScreenDark(bool dark, float duration) {
    m_darkness->showScreenDark(dark, duration);
}

void GameFrame::showScreenDarkUnderEntityWithTime(float opacity, float duration) {
    m_darkness->showScreenDarkUnderEntityWithTime(opacity, duration);
}

bool GameFrame::getIsDarkUnderEntity() const {
    return m_darkness->isDarkUnderEntity();
}

void GameFrame::showCenterWords(const std::string& text, int fontSize, float duration) {
    m_boards->showCenterWords(text, fontSize, duration);
}

void GameFrame::showNoticeBoard(const std::string& text, float duration) {
    if (m_outcome->mayBegin()) m_boards->noticeBoard().show(text, duration);
}

void GameFrame::hideNoticeBoard() {
    m_boards->noticeBoard().setVisible(false);
}

void GameFrame::showRoundTips(int round, int total) {
    if (m_outcome->mayBegin()) m_boards->showRoundTips(round, total);
}

void GameFrame::showRoundTipsDelay(int round, int total, float delay) {
    if (delay == 0) return showRoundTips(round, total);
    runAfter(*this, delay, [this, round, total] { showRoundTips(round, total); });
}

void GameFrame::removeRoundTips() {
    m_boards->removeRoundTips();
}

void GameFrame::showAlertBoard(const std::string& title, const std::string& icon, int rarity,
                               float duration) {
    m_boards->showAlertBoard(title, icon, rarity, duration);
}

void GameFrame::hideAlertBoard() {
    m_boards->hideAlertBoard();
}

void GameFrame::showScreenAni(const std::string& name, const std::string& movement, int dx, int dy) {
    m_boards->showScreenAni(name, movement, Vec2(dx, dy));
}

void GameFrame::showChoose(const std::string& title, const std::vector<std::string>& options) {
    ChooseUI* question = ChooseUI::create(title, options);
    if (!question) return;
    question->setPositionY(35);
    addChild(question, 0, ChooseUI::kNodeName);
}

}  // namespace Orvanta
