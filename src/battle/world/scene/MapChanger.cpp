/*
 * Moves a battle out of its current world and into another of the same stage. A world the session
 * already has is entered at once; a new one is loaded asynchronously, and its reports lead to the
 * entry when the loading screen goes. A live match enters its world as soon as that has loaded and
 * holds back only the start of the match. The shared m_arrival ties late callbacks to their own
 * load: once it is reset or used up, they do nothing. The player stays with the frame throughout,
 * while companions travel inside the arrival.
 */
#include "battle/world/scene/MapChanger.h"

#include "app/loading/LoadingUI.h"
#include "app/platform/analytics/StageTracking.h"
#include "battle/actors/ai/AISleep.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/BattleParty.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/ModeRules.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/Logging.h"
#include "engine/base/StepTimer.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "modes/pvp/live/MultiPlayWorld.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The way into a map that is being loaded.
struct MapChanger::Arrival {
    std::string mapId;
    // Empty until load() looks it up; afterwards needed only for the log.
    std::string logicFile;
    float posX = 0;
    bool playMusicAfterLoad = false;
    // These references keep the companions alive between two worlds. Stays empty on the first map
    // and on a return to a visited one.
    std::vector<RefPtr<EntityObject>> companions;
};

namespace {

int firstRoleId() {
    return GameRecord::getInstance()->getFirstRoleId();
}

void startStageMusic() {
    AudioManager::getInstance()->stopAllEf();
    AudioManager::getInstance()->playBgSound(currentStageInfo().simpleInfo.bgMusicId, false, true);
}

ILoadingUI& loadingScreen() {
    return *getLoadingUIByType(LoadingUIType::Normal);
}

// Only the world that is left would end an attack and a slow motion.
void settle(EntityObject& fighter) {
    fighter.breakCurSkillObj(true);
    fighter.setUpdateTimeScale(1);
}

// Out of their world, which would go on to update them and end them with itself.
// An aid that has done its work stays behind.
std::vector<RefPtr<EntityObject>> takeCompanions(GameWorld& world) {
    std::vector<RefPtr<EntityObject>> companions;
    // Collected first and removed in a second loop, since removal changes the set that is walked
    // here. The player is left out because the frame carries him over itself.
    for (const RefPtr<EntityObject>& entity : world.getSelfObjSet())
        if (entity != world.getPlayer() && !(entity->getIsAssistEnt() && entity->getIsDie()))
            companions.push_back(entity);
    for (EntityObject* companion : companions) {
        settle(*companion);
        world.removeSelfObjFromSet(companion);
        companion->clearCollisionObjSet();
        companion->removeFromParent(false);
        companion->setCurWorld(nullptr);
    }
    return companions;
}

void scaleForWorld(EntityObject& player, const GameWorld& world) {
    // The stage's own player info goes before the general one of the character; with neither, the
    // scale stays as it was. A role scale of 0.8 and a ScaleX of 1.5 give 1.2.
    const CharacterEntInfo* info = getStageSetPlayerInfo("");
    if (!info) info = ConfigDataManager::getInstance()->getCharacterEntInfoById(player.getEntId());
    if (info)
        player.setScale(world.getRoleScale() * info->visual.ScaleX,
                        world.getRoleScale() * info->visual.ScaleY);
}

}  // namespace

void MapChanger::changeWorld(const std::string& mapId, float posX, bool playMusicAfterLoad) {
    const StepTimer timer("GameFrame::changeWorld");
    StageGlobalInfoManager& session = stageSession();
    LogBehavior("enter stage:" + session.getStageName() + "world:" + mapId +
                m_frame.getBehaviorLogCharInfoMsg());
    ++session.m_mapChanges;

    GameWorld* visited = session.getWorldByMapId(mapId);
    // The id may belong to a door of the world that is left.
    const auto arrival = std::make_shared<Arrival>(Arrival{mapId, "", posX, playMusicAfterLoad});
    // Must come before leaveWorld(), which lets go of the world the companions are taken from. On
    // a return they stay in the world that is left.
    if (m_frame.m_world && !visited) arrival->companions = takeCompanions(*m_frame.m_world);
    leaveWorld();
    // With a first role id of 5 and no playMusicAfterLoad the music starts here, before the load;
    // with the flag set, or an id of -1, onMapReady() starts it.
    if (firstRoleId() > 0 && !playMusicAfterLoad) startStageMusic();
    m_frame.checkHasShowPosHintUI();
    visited ? returnTo(*visited, arrival->mapId, posX) : load(arrival);
}

void MapChanger::leaveWorld() {
    // Ends the wait for a load still under way: its reports and its loading screen step find their
    // arrival expired.
    m_arrival.reset();
    if (!m_frame.m_world) return;
    if (m_frame.m_player) settle(*m_frame.m_player);
    m_frame.m_world->onExit();
    m_frame.m_world->addPlayer(nullptr);
    m_frame.m_world->setGameFrame(nullptr);
    m_frame.m_world = nullptr;
}

// Needs no arrival, as nothing is awaited. A step still registered on the loading screen by an
// abandoned load is dropped when the screen goes.
void MapChanger::returnTo(GameWorld& world, const std::string& mapId, float posX) {
    m_frame.m_world = &world;
    attachWorld(mapId);
    if (m_frame.m_player) placePlayer(posX);
    m_frame.checkHasShowPosHintUI();
    world.onEnter();
    loadingScreen().setIsComplete(true, 1, 0);
}

void MapChanger::load(const std::shared_ptr<Arrival>& arrival) {
    if (OperateLayer* controls = m_frame.getOperateLayer()) controls->setEnableAllBtnClick(false);
    m_arrival = arrival;
    const std::string mapFile = stageSession().getMapFileByMapId(arrival->mapId);
    arrival->logicFile = stageSession().getLogicFileByMapId(arrival->mapId);
    // Holds the arrival weakly: a shared pointer would keep it alive from within the callback, and
    // the check for an abandoned load could never fail.
    const auto report = [this, awaited = std::weak_ptr(arrival)](bool isDone, float progress, float total) {
        if (!awaited.expired()) onProgress(isDone, progress, total);
    };
    // m_world is set only when the create call returns, and onProgress() uses it once loading is
    // done, so the final report must not come from inside that call.
    if (currentMode().isLive)
        m_frame.m_world =
            MultiPlayWorld::createByFileAsyncEx(mapFile, arrival->logicFile, report, arrival->mapId);
    else
        m_frame.m_world = GameWorld::createByFileAsync(mapFile, arrival->logicFile, report, arrival->mapId);
}

void MapChanger::onProgress(bool isDone, float progress, float total) {
    if (!isDone) return loadingScreen().setIsComplete(false, progress, total);
    if (m_frame.m_world->isMultiPlayWorld()) return onLiveMatchLoaded();

    // Read before setIsComplete(true) below changes it, so that a screen that was already complete
    // isn't tracked again.
    const bool wasComplete = loadingScreen().isComplete();
    whenLoadingScreenGoes([this] {
        onMapReady();
        if (currentMode().startBanner) m_frame.modeRules()._onTianTiStart();
    });
    loadingScreen().setIsComplete(true, progress, total);
    if (!wasComplete) trackingStartLoading(stageSession().getStageName());
}

// The screen stays until the other device has loaded, too.
void MapChanger::onLiveMatchLoaded() {
    attachWorld(m_arrival->mapId);
    m_frame.party()._createPvpPlayers();
    if (OperateLayer* controls = m_frame.getOperateLayer()) controls->switchToPvpUI(true);
    m_frame.m_world->onEnter();
    loadingScreen().setIsComplete(false, 99, 0);
    // m_arrival is kept here, unlike in onMapReady(), so this step stays valid until the next map
    // change.
    whenLoadingScreenGoes([this] {
        m_frame.modeRules().startLiveMatch();
        if (firstRoleId() > 0) startStageMusic();
    });
    MultiPlayDelegate::getInstance()->ON_UI_PvpStageFinishLoading();
    trackingStartLoading(stageSession().getStageName());
}

// Call it only while m_arrival is set: the step is bound to the arrival of this moment, and
// without one it would never run.
void MapChanger::whenLoadingScreenGoes(const std::function<void()>& step) {
    loadingScreen().setRemoveFromParentCallback([this, step, awaited = std::weak_ptr(m_arrival)] {
        // The arrival is checked first because m_frame is reached through this changer. If the
        // changer is gone, its m_arrival went with it, and the check stops there.
        if (!awaited.expired() && GameFrame::s_pCurFrame == &m_frame) step();
    });
}

// Undoes what load() did to the buttons and leaveWorld() to the world's frame. A return needs the
// buttons, too, if it cuts a load short.
void MapChanger::attachWorld(const std::string& mapId) {
    if (OperateLayer* controls = m_frame.getOperateLayer()) controls->setEnableAllBtnClick(true);
    m_frame.m_world->setMapId(mapId);
    m_frame.m_world->setGameFrame(&m_frame);
}

void MapChanger::onMapReady() {
    // Moved out so that the arrival ends with this method, while its companions and strings last
    // until then.
    const std::shared_ptr<Arrival> arrival = std::move(m_arrival);
    attachWorld(arrival->mapId);
    if (m_frame.m_player) {
        scaleForWorld(*m_frame.m_player, *m_frame.m_world);
        // Before the companions, who copy the player's position, ground height and drawing order.
        placePlayer(arrival->posX);
        for (EntityObject* companion : arrival->companions) placeCompanion(*companion);
    } else {
        m_frame.party().setPlayer();
    }
    m_frame.party()._onTeamRaidStart();
    if (firstRoleId() < 0 || arrival->playMusicAfterLoad) startStageMusic();
    m_frame.checkHasShowPosHintUI();
    m_frame.m_world->onEnter();
    LogBehavior("end init mapFile:" + arrival->logicFile + "mapId:" + arrival->mapId +
                m_frame.getBehaviorLogCharInfoMsg());
}

void MapChanger::placePlayer(float posX) {
    EntityObject& player = *m_frame.m_player;
    GameWorld& world = *m_frame.m_world;
    player.clearCollisionObjSet();
    // Ground height and position come from the same posX, so the player starts standing on the
    // land of the new map.
    player.setCurOnGroundHeight(world.getLandHeight(posX));
    player.setPositionLowLevel(posX, world.getLandHeight(posX));
    world.addPlayer(&player);
    player.setCurOperKeyType(OperateKeyType::None);
    player.tryStandByBehavior(EntityIdleType::Fight);
}

void MapChanger::placeCompanion(EntityObject& companion) {
    const EntityObject& player = *m_frame.m_player;
    companion.setAllGlobalZOrder(player.getGlobalZOrder());
    // takeCompanions() set this to null; it is set again before the behavior and the AI start.
    companion.setCurWorld(m_frame.m_world);
    companion.tryStandByBehavior(EntityIdleType::Fight);
    if (const std::string aiDataId = companion.getCurExcuteAIDataId(); !aiDataId.empty()) {
        companion.excuteNpcAI(aiDataId);
        if (companion.getIsAISleep()) dropAISleepReason(companion);
    }
    companion.setCurOnGroundHeight(player.getCurOnGroundHeight());
    companion.setPositionLowLevel(player.getPositionX(), player.getPositionY());
    m_frame.m_world->addNpc(&companion, 0);
}

}  // namespace Orvanta
