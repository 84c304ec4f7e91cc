#include "battle/world/model/GameWorld.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/field/FZObject.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/FZHint.h"
#include "battle/ui/hints/InOutHintUI.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameUIWorld.h"
#include "battle/world/model/ScriptTimers.h"
#include "battle/world/model/fight/Collisions.h"
#include "battle/world/model/fight/DoorPassage.h"
#include "battle/world/model/fight/EnemyGroups.h"
#include "battle/world/model/fight/EnemyWaves.h"
#include "battle/world/model/fight/MapLimit.h"
#include "battle/world/model/fight/Opponents.h"
#include "battle/world/model/fight/Removals.h"
#include "battle/world/model/fight/SpawnPoints.h"
#include "battle/world/model/fight/WorldSkills.h"
#include "battle/world/model/loading/SceneryChange.h"
#include "battle/world/model/loading/WorldLoader.h"
#include "battle/world/render/BattleNotices.h"
#include "battle/world/render/BurstMode.h"
#include "battle/world/render/CameraZoom.h"
#include "battle/world/render/Cast.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/RingScroll.h"
#include "battle/world/render/ScreenEffects.h"
#include "battle/world/render/StagePositions.h"
#include "battle/world/render/WorldCamera.h"
#include "battle/world/render/WorldClock.h"
#include "battle/world/render/weather/WeatherAndDayNightManager.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/ModeRules.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "battle/world/script/WorldBinder.h"
#include "core/base/Logging.h"
#include "engine/base/StepTimer.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr int kDrumBuffId = 666;

}  // namespace

struct GameWorld::Parts {
    explicit Parts(GameWorld& world) : world(world) {}

    GameWorld& world;
    WorldBinder binder{&world};
    ScriptTimers timers;
    WorldSkills skills;
    WorldCamera camera{world};
    CameraZoom zoom{world};
    RingScroll ring{world, camera};
    StagePositions positions{world};
    WorldClock clock{world};
    BurstMode burst{world};
    BattleNotices notices{world};
    Cast cast{world};
    MapLimit limit{world, notices};
    DoorPassage doors{world, notices};
    EnemyGroups groups{world, limit, doors};
    EnemyWaves waves{world};
    SpawnPoints spawnPoints{world};
    Opponents opponents{world, groups};
    WorldLoader loader{world, doors, spawnPoints, skills};
    SceneryChange sceneryChange{world, ring};
};

GameWorld* GameWorld::createByFile(const std::string& mapFile, const std::string& logicFile) {
    auto* world = autoreleased(new GameWorld);
    return world->initByFile(mapFile, logicFile) ? world : nullptr;
}

GameWorld* GameWorld::createByFileAsync(const std::string& mapFile, const std::string& logicFile,
                                        const LoadCallback& loadCallback, const std::string& mapId) {
    const StepTimer timer("GameWorld::createByFileAsync");
    auto* world = autoreleased(new GameWorld);
    return world->initByFileAsync(mapFile, logicFile, loadCallback, mapId) ? world : nullptr;
}

GameUIWorld* GameWorld::createUIWorldByFileAsync(const std::string& mapFile, const std::string& logicFile,
                                                 const std::vector<OnlineFakePlayerMiniInfo>& fakePlayers,
                                                 const LoadCallback& loadCallback, const std::string& mapId) {
    auto* world = autoreleased(new GameUIWorld(fakePlayers));
    return world->initByFileAsync(mapFile, logicFile, loadCallback, mapId) ? world : nullptr;
}

GameWorld::GameWorld() : m_parts(std::make_unique<Parts>(*this)) {}

GameWorld::~GameWorld() {
    endPresentations();
    // The effects of a battle that has begun meanwhile stay.
    if (m_gameFrame && (!GameFrame::s_pCurFrame || GameFrame::s_pCurFrame == m_gameFrame))
        VisualEffectManager::getInstance()->clearAllEffect();
    else
        VisualEffectManager::getInstance()->clearEffectByParent(this);
    forEachEntity([this](EntityObject& entity) { removeEntity(entity); });
    // After a change of logic the player is in no camp.
    if (m_player && m_player->getCurWorld() == this) removeEntity(*m_player);
    m_parts->skills.disposeAll();
}

bool GameWorld::initByFile(const std::string& mapFile, const std::string& logicFile) {
    m_parts->loader.loadAtOnce(mapFile, logicFile);
    return true;
}

bool GameWorld::initByFileAsync(const std::string& mapFile, const std::string& logicFile,
                                const LoadCallback& loadCallback, const std::string& mapId) {
    const GameFrame* frame = GameFrame::s_pCurFrame;
    LogBehavior("start init mapFile:" + logicFile + "mapId:" + mapId +
                (frame ? frame->getBehaviorLogCharInfoMsg() : ""));
    storeMapId(mapId);
    m_parts->loader.startMap(mapFile, logicFile, loadCallback);
    return true;
}

void GameWorld::changeLogic(const std::string& logicFile, const LoadCallback& loadCallback,
                            const std::string& mapId) {
    storeMapId(mapId);
    m_parts->loader.startLogic(logicFile, loadCallback);
}

void GameWorld::clearPreloadCache() {
    VisualEffectManager::getInstance()->clearEffectByParent(this);
    m_parts->loader.getFiles().release();
    m_parts->sceneryChange.getFiles().release();
}

void GameWorld::update(float dt) {
    // A door or the end of loading may take the frame's reference away.
    const RefPtr<GameWorld> kept(this);
    BaseWorld::update(dt);
    if (getIsLoading()) return _updateAsync(dt);
    if (getIsChangingEnv()) return m_parts->sceneryChange._updateForChangeEnvInfo();
    if (isInBurstMode()) m_parts->burst._updateBurstMode();
    if (!getIsPause()) updateFight(dt);
}

void GameWorld::updateFight(float dt) {
    _updateEntity(dt);
    if (m_gameFrame && !DramaManager::getGlobalDramaManager()->isDramaPlaying()) {
        if (ModeRules::hasRules() || currentMode().hasFloors) m_parts->opponents.update(dt);
        m_gameFrame->checkWinCondition(dt);
    }
    _updateAndRemoveDieEntity(*this);
    if (m_player) updateAroundPlayer(dt);
}

void GameWorld::updateAroundPlayer(float dt) {
    Parts& parts = *m_parts;
    parts.limit._updateMapLimit(dt);
    _updateEntCollision(*this);
    _updateSkillCollision(*this, dt);
    parts.skills._updateSkills(dt);
    parts.camera._updateCamera(dt);
    parts.ring._updateRing();
    _updateFZObjects(*this);
    _updateTreasures(*this);
    parts.timers.update(dt, [&](const TimerInfo& timer) {
        LuaScriptEngine::getInstance()->onWorldTimer(timer.scriptName, &parts.binder, timer.id);
    });
    parts.notices._updateScreenOutShow();
    if (parts.doors._updateTopHint(dt)) return;
    parts.groups._checkEnemyGroupMap();
    parts.spawnPoints._checkSpawnGroup();
}

void GameWorld::_updateEntity(float dt) {
    forEachEntity([dt](EntityObject& entity) { entity.update(dt); });
}

void GameWorld::onEnter() {
    BaseWorld::onEnter();
    m_parts->doors.onArrival();
    if (m_gameFrame) {
        TipsContainer& tips = *m_gameFrame->getTipsContainer();
        for (const auto& [name, sign] : getFZObjects())
            if (FZHint* hint = sign->getFZHint())
                tips.addTipsNode(hint, hint->getContentSize().height, false);
        tips.resetPosImmediately();
    }
    if (currentMode().hasSharedBoss && findStageSession()->hasPubBossDrumbuff())
        addWorldEffect("pub_boss_drumbuff", kDrumBuffId);
}

void GameWorld::onExit() {
    BaseWorld::onExit();
    m_parts->opponents.onPlayerLeft();
    if (!m_gameFrame) return;
    for (const auto& [name, sign] : getFZObjects())
        if (FZHint* hint = sign->getFZHint())
            m_gameFrame->getTipsContainer()->removeTipsNodeImmediately(hint);
    // The next map's own signs grey the button again.
    if (OperateLayer* controls = m_gameFrame->getOperateLayer(); controls && !getFZObjects().empty())
        controls->setJumpBtnEnable(true);
}

void GameWorld::setGameFrame(GameFrame* frame) {
    if (frame != m_gameFrame) endPresentations();
    m_gameFrame = frame;
    getRender()->removeFromParent(false);
    if (frame) frame->getWorldLayer()->addChild(getRender());
}

void GameWorld::endPresentations() {
    m_parts->clock.endSlowMotion();
    m_parts->zoom.end();
    m_parts->notices.removeCard();
}

EntityObject* GameWorld::getPlayer() const {
    return m_player;
}

void GameWorld::addPlayer(EntityObject* entity) {
    const RefPtr<EntityObject> kept(entity);
    auto* former = dynamic_cast<GameWorld*>(entity ? entity->getCurWorld() : nullptr);
    if (former && former != this) former->detachPlayer();
    detachPlayer();
    m_player = entity;
    if (!entity) return;
    if (entity->getCurWorld() != this) {
        addEntity(entity);
        m_parts->camera.centerOn(*entity);
        entity->setPositionXAutoFixY(entity->getPositionX());
    }
    // Whoever leads the team, it keeps what the world gives it.
    attachTeamEffects(*entity);
    forEachTeamMember([this](EntityObject& member) { getTeamEffects().attachWorldEffects(member); });
}

void GameWorld::detachPlayer() {
    const RefPtr<EntityObject> player = std::exchange(m_player, nullptr);
    if (!player) return;
    getTeamEffects().detachAll();
    removeSelfObjFromSet(player);
    if (player->getCurWorld() != this) return;
    player->setCurWorld(nullptr);
    player->removeFromParent(false);
}

void GameWorld::addEntity(EntityObject* entity) {
    addFriend(entity);
    entity->setAllGlobalZOrder(kEntityZOrder);
}

void GameWorld::standBySelfEnt() {
    if (!m_isDestroying) m_parts->cast.standBySelfEnt();
}

void GameWorld::addTimer(int id, float interval, int count, float delay, const std::string& scriptName) {
    m_parts->timers.add(
        {.id = id, .interval = interval, .count = count, .delay = delay, .scriptName = scriptName});
}

void GameWorld::addCurrentQueueToFight(bool throughSpawnQueue) {
    if (throughSpawnQueue)
        m_parts->waves.sendOneByOne();
    else
        m_parts->waves.sendAtOnce();
}

void GameWorld::resumeGame(bool) {
    m_parts->clock.resumeGame();
}

void GameWorld::pauseWeather() {
    getWeatherManager()->pause();
}

void GameWorld::resumeWeather() {
    getWeatherManager()->resume();
}

void GameWorld::playSpeedLine(float duration, float) {
    if (GameFrame::s_pCurFrame) showSpeedLines(*GameFrame::s_pCurFrame, duration);
}

void GameWorld::playWorldAnimation(const std::string& file, const std::string& armatureName,
                                   const std::string&, float x, float y) {
    if (GameFrame::s_pCurFrame) showScreenArmature(*GameFrame::s_pCurFrame, file, armatureName, {x, y});
}

bool GameWorld::checkFileIsInPreLoadArmChche(const std::string& file) const {
    return m_parts->loader.getFiles().armatures.contains(file);
}

bool GameWorld::getIsLoading() const {
    return m_parts->loader.getIsLoading();
}

void GameWorld::_updateAsync(float dt) {
    m_parts->loader._updateAsync(dt);
}

void GameWorld::changeEnv(const std::string& mapFile) {
    m_parts->sceneryChange.changeEnv(mapFile);
}

bool GameWorld::getIsChangingEnv() const {
    return m_parts->sceneryChange.getIsChangingEnv();
}

void GameWorld::setAllLogicVisible(bool visible) {
    m_parts->cast.setAllLogicVisible(visible);
}

void GameWorld::setTeamPlayerEntVisible(bool visible) {
    m_parts->cast.setTeamPlayerEntVisible(visible);
}

void GameWorld::allEnemyHide(const std::string& exceptName, bool includeBoss) {
    m_parts->cast.allEnemyHide(exceptName, includeBoss);
}

void GameWorld::setMovieMainPlayerMode(const std::string& infoId) {
    m_parts->cast.setMovieMainPlayerMode(infoId);
}

void GameWorld::cancelMovieMainPlayerMode() {
    m_parts->cast.cancelMovieMainPlayerMode();
}

void GameWorld::addWorldEffect(const std::string& prefix, int effectId) {
    forEachTeamMember([&](EntityObject& member) {
        getTeamEffects().addWorldEffect(prefix + member.getName(), effectId, member);
    });
}

void GameWorld::removeWorldEffect(const std::string& key) {
    getTeamEffects().removeWorldEffect(key);
}

void GameWorld::updateWhenEnd(float dt) {
    m_parts->skills._updateSkills(dt);
}

void GameWorld::addSkillObj(SkillObject* skill) {
    m_parts->skills.add(skill);
}

const RefVector<SkillObject>& GameWorld::getSkillObjects() const {
    return m_parts->skills.getLive();
}

const RefVector<SkillObject>& GameWorld::getNewSkillObjects() const {
    return m_parts->skills.getNew();
}

void GameWorld::breakAllSkillObj() {
    m_parts->skills.breakAll();
}

void GameWorld::removeTimer(int id) {
    m_parts->timers.remove(id);
}

void GameWorld::enterMapLimitState(float minPos, float maxPos, float enterDelay, float noticeTime) {
    const auto enter = [=, this] {
        m_parts->limit.enterMapLimitState(minPos, maxPos, enterDelay, noticeTime);
    };
    m_gameFrame ? m_gameFrame->outcome().begin(enter) : enter();
}

void GameWorld::exitMapLimitState() {
    m_parts->limit.exitMapLimitState();
}

void GameWorld::showBlockNotice(const std::function<void()>& done, float noticeTime) {
    m_parts->limit.showBlockNotice(done, noticeTime);
}

float GameWorld::getInLimitEntMinDis() const {
    return m_parts->limit.getInLimitEntMinDis();
}

void GameWorld::setInLimitEntMinDis(float distance) {
    m_parts->limit.setInLimitEntMinDis(distance);
}

void GameWorld::addEntityByGroupId(const std::string& groupId) {
    m_parts->groups.addEntityByGroupId(groupId);
}

void GameWorld::addEntityByGroupIdDelay(const std::string& groupId, float delay) {
    m_parts->groups.addEntityByGroupIdDelay(groupId, delay);
}

Opponents& GameWorld::opponents() const {
    return m_parts->opponents;
}

void GameWorld::addWaitePreDieEnemyParam(AddEntityParam& param) {
    m_parts->waves.add(param);
}

void GameWorld::sendNextWave(bool throughSpawnQueue) {
    m_parts->waves.dropEmpty();
    while (hasMoreWaitEnemy() && !opponents().areHere()) addCurrentQueueToFight(throughSpawnQueue);
}

bool GameWorld::hasMoreWaitEnemy() const {
    return m_parts->waves.hasMore();
}

int GameWorld::getWaitPreDieEnemyQueueSize() const {
    return m_parts->waves.getOpenedCount();
}

void GameWorld::setWaitPreDieEnemyQueueSize(int size) {
    m_parts->waves.setOpenedCount(size);
}

void GameWorld::unlockDoor(const std::string& doorName) {
    m_parts->doors.unlockDoor(doorName);
}

std::vector<float> GameWorld::getDoorPosXVec() const {
    std::vector<float> places;
    for (const auto& [name, door] : getDoorHints())
        if (!m_parts->doors.isBehindPlayer(*door)) places.push_back(door->getPositionX());
    return places;
}

bool GameWorld::getIsDoorLimitCleared() const {
    return m_parts->doors.getIsDoorLimitCleared();
}

void GameWorld::pauseGame(bool keepPlayerPaused) {
    m_parts->clock.pauseGame(keepPlayerPaused);
}

void GameWorld::pauseLogic(bool pausePlayers, bool settle, bool keepAction) {
    m_parts->clock.pauseLogic(pausePlayers, settle, keepAction);
}

void GameWorld::resumeLogic() {
    m_parts->clock.resumeLogic();
}

void GameWorld::pauseRender() {
    m_parts->clock.pauseRender();
}

void GameWorld::resumeRender() {
    m_parts->clock.resumeRender();
}

void GameWorld::setLogicUpdateTimeScale(float scale) {
    m_parts->clock.setLogicUpdateTimeScale(scale);
}

void GameWorld::setLogicEntUpdateTimeScale(const std::string& name, float scale) {
    m_parts->clock.setLogicEntUpdateTimeScale(name, scale);
}

void GameWorld::setRenderUpdateTimeScale(float scale) {
    m_parts->clock.setRenderUpdateTimeScale(scale);
}

void GameWorld::setAllUpdateTimeScaleWithTime(float duration, float scale) {
    m_parts->clock.setAllUpdateTimeScaleWithTime(duration, scale);
}

void GameWorld::enterSlowMotionState(float slowTime, float resumeTime, float scale, float timeScale, float x,
                                     float y) {
    m_parts->clock.enterSlowMotionState(slowTime, resumeTime, scale, timeScale, x, y);
}

void GameWorld::enterBurstMode(const BurstSkillInfo& info, EntityObject* caster) {
    m_parts->burst.enterBurstMode(info, caster);
}

BurstSkillMode GameWorld::getCurBurstSkillMode() const {
    return m_parts->burst.getMode();
}

void GameWorld::setCurBurstSkillMode(BurstSkillMode mode) {
    m_parts->burst.setMode(mode);
}

const EntitySet& GameWorld::getBurstTargetSet() const {
    return m_parts->burst.getTargets();
}

void GameWorld::adjustCamHeight() {
    m_parts->camera.adjustCamHeight();
}

void GameWorld::moveCameraWithDis(float dx, float dy, float shakeX, float shakeY) {
    m_parts->camera.moveCameraWithDis(dx, dy, shakeX, shakeY);
}

void GameWorld::setCameraToEntByName(const std::string& name) {
    m_parts->camera.setCameraToEntByName(name);
}

void GameWorld::resetCameraPos() {
    m_parts->camera.resetCameraPos();
}

void GameWorld::shakeScreen(float time, float amplitudeX, float amplitudeY, float speed) {
    m_parts->camera.shakeScreen(time, amplitudeX, amplitudeY, speed);
}

std::string GameWorld::getCurCameraTraceName() const {
    return m_parts->camera.getTraceName();
}

void GameWorld::setIsCameraFollow(bool follows) {
    m_parts->camera.setIsCameraFollow(follows);
}

void GameWorld::setCurCameraTraceName(std::string name) {
    m_parts->camera.setTraceName(std::move(name));
}

void GameWorld::scaleCameraWithNoHeroMove(float x, float y, float scale, float duration) {
    m_parts->zoom.scaleCameraWithNoHeroMove(x, y, scale, duration);
}

void GameWorld::scaleResume(float duration) {
    m_parts->zoom.scaleResume(duration);
}

void GameWorld::moveCameraToObj(const std::string& name, float screenRatio, float duration) {
    m_parts->positions.moveCameraToObj(name, screenRatio, duration);
}

void GameWorld::setObjToScreenPos(const std::string& name, float screenRatio) {
    m_parts->positions.setObjToScreenPos(name, screenRatio);
}

void GameWorld::storeObjPos(const std::string& name) {
    m_parts->positions.storeObjPos(name);
}

void GameWorld::restoreObjsPos() {
    m_parts->positions.restoreObjsPos();
}

void GameWorld::setIsNeedShowGogogoAr(bool isNeeded) {
    m_parts->notices.setIsNeedShowGogogoAr(isNeeded);
}

void GameWorld::showBossNotice(const std::function<void()>& done) {
    m_parts->notices.showBossNotice(done);
}

void GameWorld::showDinggeNotice(const std::function<void()>& done, const std::string& title,
                                 const std::string& soundName) {
    m_parts->notices.showDinggeNotice(done, title, soundName);
}

void GameWorld::showGuidePointArm(float x, float y) {
    m_parts->notices.showGuidePointArm(x, y);
}

void GameWorld::removeGuidePointArm() {
    m_parts->notices.removeGuidePointArm();
}

}  // namespace Orvanta
