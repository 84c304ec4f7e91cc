#include "battle/world/model/loading/WorldLoader.h"

#include "app/loading/LoadingUI.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/EntranceTypes.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/files/WorldIO.h"
#include "battle/world/model/fight/DoorPassage.h"
#include "battle/world/model/fight/SpawnPoints.h"
#include "battle/world/model/fight/WorldSkills.h"
#include "battle/world/model/loading/FighterFiles.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/base/StepTimer.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// What the steps are worth on the bar.
constexpr float kMissingFramesShare = 0.8f;
constexpr float kEntitiesShare = 0.1f;
constexpr float kFullBar = 100;

}  // namespace

void WorldLoader::loadAtOnce(const std::string& mapFile, const std::string& logicFile) {
    WorldIO::parseWorldConfigInfoFromXMLFile(mapFile, m_worldConfig);
    WorldIO::parseWorldLogicInfoFromXMLFile(logicFile, m_worldConfig);
    m_world.initByWorldInfo(&m_worldConfig);
    m_world._createMapEntity(&m_worldConfig);
    keepRulesOfMap();
}

void WorldLoader::startMap(const std::string& mapFile, const std::string& logicFile,
                           GameWorld::LoadCallback callback) {
    WorldIO::parseWorldConfigInfoFromXMLFile(mapFile, m_worldConfig);
    WorldIO::parseWorldLogicInfoFromXMLFile(logicFile, m_worldConfig);
    if (const StageInfo* stage = findStageInfo())
        for (const SpawnGroupMapping& group : stage->spawnGroupMapping)
            if (group.id == m_world.getMapId())
                WorldIO::parseWorldSpawnGroupXMLFile(group.groupFile, group.spawnPoint, m_worldConfig);
    loadSrcAsync(std::move(callback));
}

void WorldLoader::startLogic(const std::string& logicFile, GameWorld::LoadCallback callback) {
    m_worldConfig = {};
    WorldIO::parseWorldLogicInfoFromXMLFile(logicFile, m_worldConfig);
    m_isLogicOnlyReload = true;
    m_world.resetCameraPos();
    loadSrcAsync(std::move(callback));
}

void WorldLoader::loadSrcAsync(GameWorld::LoadCallback callback) {
    const StepTimer timer("GameWorld::loadSrcAsync");
    m_files.addScenery(m_worldConfig);
    if (GameFrame::s_pCurFrame) FighterFiles(m_files).addBattle(m_worldConfig);
    m_world.parseWorldExtend(m_files);
    m_files.load();
    m_loadCallback = std::move(callback);
    m_step = Step::files;
}

void WorldLoader::_updateAsync(float dt) {
    switch (m_step) {
        case Step::idle:
            return;
        case Step::files:
            return waitForFiles();
        case Step::missingFrames:
            return waitForMissingFrames();
        case Step::build:
            return build();
        case Step::entities:
            return createNextEntity();
        case Step::fillBar:
            return fillBar(dt);
        case Step::finish:
            return finish();
    }
}

void WorldLoader::waitForFiles() {
    if (!m_files.isLoaded()) return report(currentMode().shareOfFiles * m_files.getShareLoaded());
    if (!m_isLogicOnlyReload) m_files.loadMissingFrames();
    m_step = Step::missingFrames;
}

void WorldLoader::waitForMissingFrames() {
    if (!m_files.isLoaded())
        return report(currentMode().shareOfFiles + kMissingFramesShare * m_files.getShareLoaded());
    m_step = Step::build;
    report(1 - kEntitiesShare);
}

void WorldLoader::build() {
    const StepTimer timer("initworld");
    if (m_isLogicOnlyReload) {
        m_skills.disposeAll();
        m_world.initOnlyByLogic(&m_worldConfig);
        m_world.forEachSelfObj([this](EntityObject& entity) { m_world.removeSelfObjFromSet(&entity); });
    } else {
        m_world.initByWorldInfo(&m_worldConfig);
    }
    keepRulesOfMap();
    m_nextEntityIndex = 0;
    m_step = Step::entities;
}

void WorldLoader::keepRulesOfMap() {
    m_doors.setHasKeepers(std::ranges::any_of(m_worldConfig.entity, &AddEntityParam::isLimitDoor));
    m_spawnPoints.setGroups(std::move(m_worldConfig.spawnGroup));
}

void WorldLoader::createNextEntity() {
    std::vector<AddEntityParam>& entities = m_worldConfig.entity;
    if (m_nextEntityIndex >= entities.size()) {
        m_step = m_isLogicOnlyReload ? Step::finish : Step::fillBar;
        return;
    }
    const float share = static_cast<float>(m_nextEntityIndex) / static_cast<float>(entities.size());
    AddEntityParam& entity = entities[m_nextEntityIndex++];
    if (entity.enterParam.activateType == kActivateWithWave)
        m_world.addWaitePreDieEnemyParam(entity);
    else
        m_world.addEntityByEntityParam(entity);
    report(1 - kEntitiesShare + kEntitiesShare * share);
}

// This step reports a percent, which fills the screen's bar; the full bar ends it.
void WorldLoader::fillBar(float dt) {
    constexpr float kPercentPerSecond = 0.1f;
    m_loadBarFillTime += dt;
    const float percent = LoadingUI::getInstance()->getPercent() + kPercentPerSecond * m_loadBarFillTime;
    if (percent >= kFullBar) m_step = Step::finish;
    report(percent);
}

void WorldLoader::finish() {
    m_world.pauseGame(true);
    m_world.sendNextWave(!currentMode().hasFloors);
    m_world.resetCameraPos();
    m_step = Step::idle;
    if (const auto callback = std::exchange(m_loadCallback, nullptr)) callback(true, kFullBar, 0);
}

void WorldLoader::report(float progress) {
    if (m_loadCallback) m_loadCallback(false, progress, 0);
}

}  // namespace Orvanta
