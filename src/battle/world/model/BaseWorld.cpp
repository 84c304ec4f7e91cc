/*
 * Builds a map from its config record and runs what stands on it. initByWorldInfo builds the whole
 * map, initOnlyByLogic renews signs, treasures, triggers and weather and clears out the enemies
 * over the kept scenery, and replaceEnv changes the scenery under the entities. Entities come in
 * through addNpc or addFriend, which share putOnRoadLayer to take them out of a former world, and
 * leave through removeEntity. Each update runs weather, triggers and scenery before it lets in one
 * entity from the spawn queue. Road, scenery and camp sets are kept by the base classes.
 */
#include "battle/world/model/BaseWorld.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/field/FZObject.h"
#include "battle/actors/field/TreasureObject.h"
#include "battle/ui/hints/InOutHintUI.h"
#include "battle/ui/hints/InOutTopHint.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/model/EntityMaker.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/weather/WeatherAndDayNightManager.h"
#include "battle/world/render/weather/WeatherChoice.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "battle/world/script/TriggerManager.h"
#include "engine/base/StepTimer.h"
#include "engine/director/Director.h"
#include "record/StageRecordManager.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr float kDesignHeight = 640;
constexpr float kTopHintZOrder = 999;
// Below -100 an armature keeps its own anchor.
constexpr float kOwnAnchor = -101;

template <class Map>
void removeAll(Map& objects) {
    for (const auto& [key, object] : objects) object->removeFromParent();
    objects.clear();
}

}  // namespace

BaseWorld::BaseWorld()
    : m_triggerManager(TriggerManager::create()), m_weatherManager(WeatherAndDayNightManager::create(this)) {}

// An enemy that is still referenced elsewhere must not keep a pointer to a world that is gone.
BaseWorld::~BaseWorld() {
    forEachEnemy([](EntityObject& enemy) {
        enemy.dispose(false);
        enemy.setCurWorld(nullptr);
    });
}

bool BaseWorld::initByWorldInfo(const WorldConfigInfo* info) {
    StepTimer timer("initByWorldInfo");
    const auto step = [&timer](const char* label, const auto& work) {
        timer.start(label);
        work();
        timer.stop();
    };
    getRender()->setPositionX(0);
    step("init weather", [&] { chooseFirstWeather(*m_weatherManager, *info); });
    setIsRing(info->isLoop);
    step("set speed", [&] { setLayers(*info); });
    step("add envs", [&] { addMapEnvs(*info); });
    step("add for ring", [&] { addRingCopies(*info); });
    // Has to come before the treasures, which take their height from the road.
    step("land set", [&] { setLandPoints(info->road); });
    setRoadEdgeOffsetX(info->roadOffSet);
    step("add fz object", [&] { addSigns(*info); });
    step("add treasure", [&] { addStageTreasures(); });
    step("trigger", [&] { addTriggers(*info); });
    step("set door", [&] { _setDoorHint(); });
    resetRingSpan();
    setMapScale(info->mapScale);
    setRoleScale(info->roleScale);
    m_baseSkillScale = info->baseSkillScale;
    return true;
}

bool BaseWorld::initOnlyByLogic(const WorldConfigInfo* info) {
    getRender()->setPositionX(0);
    chooseWeather(*m_weatherManager, *info);
    // The team's effects let go of each sign while the map still lists it; the next line empties
    // the map.
    for (const auto& [name, sign] : m_fzObjects) m_teamEffects.detachSign(*sign);
    removeAll(m_fzObjects);
    addSigns(*info);
    removeAll(m_treasureObjs);
    addStageTreasures();
    // Without this the old triggers would go on running beside the new ones.
    m_triggerManager->clearAll();
    addTriggers(*info);
    resetRingSpan();
    forEachEnemy([this](EntityObject& enemy) { removeEntity(enemy); });
    return true;
}

// Signs, treasures and triggers are not built anew here; initOnlyByLogic does that.
void BaseWorld::replaceEnv(const WorldConfigInfo& info) {
    clearEnv();
    setIsRing(info.isLoop);
    setLayers(info);
    addMapEnvs(info);
    addRingCopies(info);
    chooseWeather(*m_weatherManager, info);
    setLandPoints(info.road);
    resetRingSpan();
    setMapScale(info.mapScale);
    setRoleScale(info.roleScale);
}

void BaseWorld::addSigns(const WorldConfigInfo& info) {
    for (const FZParam& sign : info.fz) addFZObject(&sign);
}

void BaseWorld::addFZObject(const FZParam* param) {
    const RefPtr<FZObject> sign = adopt(new FZObject);
    // A sign that fails to initialise joins neither the map nor the scene.
    if (!sign->initByFZParam(param)) return;
    m_fzObjects[param->logicName] = sign;
    sign->setGameWorld(this);
    getRender()->addEnv(sign);
}

void BaseWorld::addStageTreasures() {
    const StageInfo* stage = findStageInfo();
    if (!stage ||
        !StageRecordManager::getInstance()->getStageRecodeInfoByStageId(findStageSession()->getStageName()))
        return;
    // The stage lists the treasures of its various maps, so the map id must be set before this
    // runs, or none will match.
    for (const TreasurePutInfo& treasure : stage->treasure)
        if (treasure.putMapId == m_mapId) addTreasureObj(&treasure);
}

void BaseWorld::addTreasureObj(const TreasurePutInfo* put) {
    // Height and anchor are changed on a copy, so the stage's own record keeps its values.
    TreasurePutInfo onRoad = *put;
    onRoad.envEle.posY = getLandHeight(onRoad.envEle.posX);
    onRoad.envEle.anchorY = kOwnAnchor;
    EnvObject* treasure = TreasureObject::createTreasureObject(&onRoad);
    if (!treasure) return;
    m_treasureObjs[put->id] = treasure;
    getRender()->addEnv(treasure);
}

void BaseWorld::addTriggers(const WorldConfigInfo& info) {
    for (const TriggerParam& trigger : info.trigger)
        m_triggerManager->addTrigger(Trigger::createTrigger(trigger));
    if (info.worldTriggerFile.empty()) return;
    m_worldTriggerFile = info.worldTriggerFile;
    LuaScriptEngine::getInstance()->loadScript(m_worldTriggerFile);
}

void BaseWorld::update(float dt) {
    // A pause also holds the spawn queue: nobody comes in until it ends.
    if (m_isPause) return;
    m_weatherManager->update(dt);
    m_triggerManager->updateTrigger(dt, this);
    updateEnvs(dt);
    if (m_spawnQueue.empty()) return;
    // Taken out of the queue before it is built, so an entity that can't be made is not tried
    // again in the next frame.
    const AddEntityParam next = std::move(m_spawnQueue.front());
    m_spawnQueue.pop_front();
    // addSummonEntityParamToCache lists a summoned entity under its summoner while it still waits
    // in the queue. If it can't be made, that entry has to go, or the summoner would keep one that
    // never arrives.
    if (!addEntityByEntityParam(next)) removeASummonObjFromSummonMap(next.name);
}

// onExit takes the same two steps in reverse order.
void BaseWorld::onEnter() {
    LuaScriptEngine::getInstance()->onWorldEnter(m_worldTriggerFile);
    m_weatherManager->onWorldEnter();
}

void BaseWorld::onExit() {
    m_weatherManager->onWorldExit();
    LuaScriptEngine::getInstance()->onWorldExit(m_worldTriggerFile);
}

void BaseWorld::adjustCamHeight() {
    constexpr float kLookAhead = 500;
    if (!hasRoad()) return;
    // Moves the layer against the slope of the road, measured at one place ahead. With the layer
    // at x -300 the place is 500 + 300 = 800; if the road there lies 40 above the base height, the
    // layer goes to y -40.
    getRender()->setPositionY(getBaseRoadHeight() - getLandHeight(kLookAhead - getRender()->getPositionX()));
}

float BaseWorld::getXOfPlace(float place) const {
    const EntityObject* player = getPlayer();
    return player ? nearestTo(player->getPositionX(), place) : place;
}

void BaseWorld::setLimitSpan(float min, float max) {
    // Both ends move by the shift of the middle, so the span keeps its width on a ring. For 100 to
    // 300 the middle is 200; if that lies at 1200 beside the player, the span becomes 1100 to
    // 1300. Off a ring the shift is not used, and the ends are cut to the road instead: a min of
    // -50 becomes 0.
    const float middle = (min + max) / 2, shift = getXOfPlace(middle) - middle;
    m_minLimitPosa = getIsRing() ? min + shift : std::max(min, 0.0f);
    m_maxLimitPosa = getIsRing() ? max + shift : std::min(max, static_cast<float>(getWorldMaxLogicPos()));
}

EntityObject* BaseWorld::createEntityByParam(const AddEntityParam& param) {
    return makeMapEntity(*this, param);
}

EntityObject* BaseWorld::createArenaPvpEntity(const OfflineOppEntData* data, float x) {
    return makeArenaOpponent(*this, data, x);
}

EntityObject* BaseWorld::createTeammateEntity(const OfflineOppEntData* data) {
    return makeRaidTeammate(*this, data);
}

EntityObject* BaseWorld::addEntityByEntityParam(const AddEntityParam& param) {
    EntityObject* entity = createEntityByParam(param);
    if (!entity) return nullptr;
    addNpc(entity, param.globalDZOrder);
    // Each such arrival sets the wait back to one full second, whatever was left of it.
    if (param.isLimitDoor) m_doorLimitDelayTime = 1;
    if (param.isLimitPos) m_limitExitDelay = 1;
    return entity;
}

void BaseWorld::_createMapEntity(const WorldConfigInfo* info) {
    for (const AddEntityParam& param : info->entity) {
        const StepTimer timer("create entity params.");
        addEntityByEntityParam(param);
    }
}

void BaseWorld::addSummonEntityParamToCache(const std::string& summoner, const AddEntityParam& param) {
    addEntityParamToCache(param);
    addNewSummonObjToSummonMap(summoner, param.name);
}

void BaseWorld::putOnRoadLayer(EntityObject& entity) {
    // Leaving the former world's sets and parent may drop the last other references, so this one
    // keeps the entity alive until it has its new layer.
    const RefPtr<EntityObject> kept(&entity);
    if (BaseWorld* former = entity.getCurWorld(); former && former != this) {
        // Taken out of both sets, so it doesn't matter which camp it stood in.
        former->removeSelfObjFromSet(&entity);
        former->removeEnemyObjFromSet(&entity);
    }
    entity.removeFromParent(false);
    getRender()->addToLayer(kRoadLayer, &entity);
    // The world is set before the effects are initialised, so they start with the entity already
    // in its new place.
    entity.setCurWorld(this);
    entity.initEntityEffect();
}

void BaseWorld::addNpc(EntityObject* entity, float globalZOrderOffset) {
    putOnRoadLayer(*entity);
    // A background NPC goes into the enemy set even when its camp is the player's.
    if (entity->getCurCampType() != CampType::Player || entity->getIsBgNpc()) {
        addEnemyObjToSet(entity);
    } else {
        addSelfObjToSet(entity);
        if (entity->getIsTeamPlayer()) attachTeamEffects(*entity);
    }
    if (!entity->getGroupId().empty()) addAGroupEntNameToGroupMap(entity->getGroupId(), entity->getName());
    // Whoever arrives while the logic is paused has to be paused too, or it would act alone among
    // the others.
    if (m_isPauseLogic) entity->pause(true, true);
    // The offset is added to the order that the entity already has.
    entity->setAllGlobalZOrder(entity->getGlobalZOrder() + globalZOrderOffset);
}

// Unlike addNpc, this puts the entity on the player's side whatever its camp, and leaves out team
// effects, group, pause and order offset.
void BaseWorld::addFriend(EntityObject* entity) {
    putOnRoadLayer(*entity);
    addSelfObjToSet(entity);
}

void BaseWorld::removeEntity(EntityObject& entity) {
    // Keeps the entity alive to the last line, as its parent and the camp sets let go of it on the
    // way.
    const RefPtr<EntityObject> kept(&entity);
    // It may have summoned others or have been summoned itself, so its name is cleared from the
    // summon map in both roles.
    removeASummonerFromSummonMap(entity.getName());
    removeASummonObjFromSummonMap(entity.getName());
    entity.dispose(false);
    entity.removeFromParent();
    entity.setCurWorld(nullptr);
    removeSelfObjFromSet(&entity);
    removeEnemyObjFromSet(&entity);
}

void BaseWorld::attachTeamEffects(EntityObject& entity) {
    // Covers the signs that stand in the world at this moment; addFZObject attaches nothing to a
    // team that is already there.
    for (const auto& [name, sign] : m_fzObjects) m_teamEffects.attachSign(*sign, entity);
    m_teamEffects.attachWorldEffects(entity);
}

WeatherAndDayNightManager* BaseWorld::getWeatherManager() const {
    return m_weatherManager;
}

void BaseWorld::changeWeatherByParam(const WeatherParam* param) {
    m_weatherManager->changeWeatherByParam(param);
}

void BaseWorld::changeWeatherById(const std::string& id) {
    m_weatherManager->changeWeatherById(id);
}

void BaseWorld::changeDayNightByParam(const WeatherParam* param) {
    m_weatherManager->changeDayNightByParam(param);
}

void BaseWorld::changeDayNightById(const std::string& id) {
    m_weatherManager->changeDayNightById(id);
}

void BaseWorld::onFlash(float darkHideTime, float flashDelayTime) {
    m_weatherManager->onFlash(darkHideTime, flashDelayTime);
}

void BaseWorld::setMapId(const std::string& mapId) {
    if (mapId == m_mapId) return;
    m_mapId = mapId;
    _setDoorHint();
}

void BaseWorld::_setDoorHint() {
    // Those who fight each other must not part.
    if (m_mapId.empty() || !findStageSession() || currentMode().isLive || currentMode().isOnlyWatched) return;
    for (const DoorInfo& door : findStageSession()->getDoorInfoByMapId(m_mapId)) {
        // This can run more than once for a map, so a door that already has its hint is skipped,
        // while the top hint below is replaced each time.
        if (m_doorHints.contains(door.name)) continue;
        InOutHintUI* hint = InOutHintUI::create(door);
        if (!hint) continue;
        getRender()->addToLayer(kRoadLayer, hint);
        m_doorHints[door.name] = hint;
    }
    if (m_topHint) m_topHint->removeFromParent();
    m_topHint = InOutTopHint::create();
    if (!m_topHint) return;
    getRender()->addToLayer(kRoadLayer, m_topHint);
    m_topHint->setAllGlobalZOrder(kTopHintZOrder);
}

InOutTopHint* BaseWorld::getTopHint() const {
    return m_topHint;
}

std::vector<float> BaseWorld::getDoorPosXVec() const {
    std::vector<float> places;
    for (const auto& [name, hint] : m_doorHints) places.push_back(hint->getPositionX());
    return places;
}

void BaseWorld::setMapScale(float scale) {
    const float tallness = Director::instance().getWinSize().height / kDesignHeight;
    if (tallness > 1) m_isTallScreen = true;
    // A window lower than the design height doesn't shrink the map. At scale 0.8, a height of 960
    // gives 1.5 * 0.8 = 1.2, and a height of 480 gives 0.8.
    m_mapScale = std::max(tallness, 1.0f) * scale;
    getRender()->setScale(m_mapScale);
}

void BaseWorld::setRoleScale(float scale) {
    // Entities are scaled by the change, which keeps their own proportions and a mirrored x. From
    // 0.5 to 2 the factor is 4, so an entity at 0.75 goes to 3. A scale of 0 must not be set,
    // since the next call divides by it.
    const float factor = scale / m_roleScale;
    forEachEntity([factor](EntityObject& entity) {
        entity.setScale(entity.getScaleX() * factor, entity.getScaleY() * factor);
    });
    m_roleScale = scale;
}

}  // namespace Orvanta
