#include "stages/session/StageGlobalInfoManager.h"

#include <tinyxml.h>

#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/StageInfoConfigManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/AudioManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "core/base/RandomIndex.h"
#include "core/files/AttributeValues.h"
#include "core/files/ResourceFiles.h"
#include "engine/scene/Scene.h"
#include "features/activities/missions/MissionManager.h"
#include "features/guild/GuildScene.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pve/raid/RaidMainScene.h"
#include "modes/pve/raid/SpRaidMainScene.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "record/types/CharacterData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/TowerParam.h"
#include "stages/StageMode.h"
#include "stages/session/BattleEntry.h"
#include "stages/session/MapLoading.h"
#include "stages/session/OVTransitionFade.h"
#include "stages/session/StageRooms.h"
#include "stages/session/TopologyContent.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

using Checkers = BattleEntry::Checkers;

constexpr int kFirstTreasureAchievement = 2600;
constexpr int kCommonCoinLimit = 50000;

struct Hub {
    StageType type;
    Scene* (*createScene)();
};

const std::map<UIWorldSceneType, Hub> kHubs{
    {UIWorldSceneType::RaidHub, {StageType::TeamRaid, RaidMainScene::createScene}},
    {UIWorldSceneType::TrialsHub, {StageType::TrialHub, SpRaidMainScene::createScene}},
    {UIWorldSceneType::Town, {StageType::Hub, MainTownScene::createScene}},
    {UIWorldSceneType::Guild, {StageType::Hub, GuildScene::createScene}},
};

std::string towerMapId(int floor) {
    GameRecord& record = *GameRecord::getInstance();
    const TowerParam* run = record.getCurTowerParam();
    const int current = run ? run->curFloorIdx : 0;
    const int last = static_cast<int>(ConfigDataManager::getInstance()->m_towerRewardConfigMap.size()) - 1;
    if (current >= last && record.getMaxPassedFloorIdx() >= last) return "endless";
    return std::to_string(floor < 0 ? current : floor);
}

int countIn(const std::unordered_map<std::string, int>& counts, const std::string& key) {
    const int* count = findRecord(counts, key);
    return count ? *count : 0;
}

int coinsIn(const std::map<std::string, int>& drops) {
    std::int64_t coins = 0;
    for (const auto& [reference, count] : drops) {
        const RewardDataInfo& reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(reference);
        if (reward.Type == ItemType::Currency) coins += std::int64_t{count} * reward.RewardNum;
    }
    return clampToInt(coins);
}

int coinLimitOf(const std::string& stageName) {
    const int common = getWholeParam("coinStage_commonFix", kCommonCoinLimit);
    return getWholeParam(stageName + "_fix", common);
}

bool hasFallenInDuel(int charInstanceId) {
    const PveDuelCharData* duelist =
        GameRecord::getInstance()->getPveDuelCharDataByInstanceId(charInstanceId);
    return duelist && duelist->leftHp == 0;
}

}  // namespace

struct StageGlobalInfoManager::Fighters {
    std::map<std::string, RaidTeammateData> teammates;
    std::map<int, OfflineOppEntData> opponents;
};

StageGlobalInfoManager* StageGlobalInfoManager::renew() {
    end();
    return ensure();
}

StageGlobalInfoManager* StageGlobalInfoManager::ensure() {
    return ms_singleton ? ms_singleton : new StageGlobalInfoManager;
}

void StageGlobalInfoManager::end() {
    delete ms_singleton;
}

StageGlobalInfoManager::StageGlobalInfoManager()
    : m_StageName(StageRecordManager::getInstance()->getCurStageName()),
      m_rooms(std::make_unique<StageRooms>()),
      m_fighters(std::make_unique<Fighters>()) {}

StageGlobalInfoManager::~StageGlobalInfoManager() {
    clearWorldData();
}

void StageGlobalInfoManager::enterStage(const std::string& stageName) {
    BattleEntry{.stageName = stageName,
                .isStory = true,
                .hasRoomMap = true,
                .tellsStory = true,
                .levelName = StageRecordManager::getInstance()->getRecordId(stageName)}
        .start(*this);
}

void StageGlobalInfoManager::enterTianTiStage(int floor) {
    BattleEntry{.stageName = "stage_tianti",
                .type = StageType::Tower,
                .hasRoomMap = true,
                .mapId = towerMapId(floor),
                .checkers = Checkers::none}
        .start(*this);
}

void StageGlobalInfoManager::enterPubBossStage(int bossType, const std::string& stageName) {
    m_CurPubBossType = bossType;
    BattleEntry{.stageName = stageName,
                .type = StageType::PubBoss,
                .hasRoomMap = true,
                .mapId = "0",
                .tellsStory = true}
        .start(*this);
}

void StageGlobalInfoManager::enterPvpStage() {
    BattleEntry{.stageName = "stage_pvp", .type = StageType::LivePvp, .hasRoomMap = true, .mapId = "0"}.start(
        *this);
}

void StageGlobalInfoManager::enterArenaPvpStage() {
    BattleEntry{.stageName = "stage_Arena",
                .type = StageType::Arena,
                .hasRoomMap = true,
                .mapId = "0",
                .checkers = Checkers::none}
        .start(*this);
}

void StageGlobalInfoManager::enterDuelStage() {
    const PveDuelStageData* level = GameRecord::getInstance()->getCurLevPveDuelStageData();
    BattleEntry{.stageName = level ? level->stageId : "",
                .type = StageType::PveDuel,
                .mapId = "0",
                .checkers = Checkers::none}
        .start(*this);
}

void StageGlobalInfoManager::enterRoleHistoryStage(const std::string& stageName) {
    BattleEntry{.stageName = stageName, .type = StageType::RoleHistory}.start(*this);
}

void StageGlobalInfoManager::enterRaidStage(const std::string& stageName, StageType type) {
    BattleEntry{.stageName = stageName, .type = type, .checkers = Checkers::beforeMap}.start(*this);
}

void StageGlobalInfoManager::enterWantedStage(const std::string& wantedId, const std::string& stageName) {
    m_CurEnterWantedId = wantedId;
    BattleEntry{.stageName = stageName,
                .type = StageType::Wanted,
                .restartsPages = false,
                .checkers = Checkers::beforeMap}
        .start(*this);
}

void StageGlobalInfoManager::enterMapFile(const std::string& mapFile) {
    Scene* scene = GameFrame::createScene();
    if (!scene) return;
    loadTestForMapRoleConfig("data/testForMap/" + TestMap::s_roleInfoFile + ".xml");
    GameFrame::s_pCurFrame->setPlayerForTestMap(m_testForMapRole);
    changeToWorld("data/map/" + mapFile + ".xml", m_testForMapRole.enterPosX, nullptr, false);
    GameFrame::s_pCurFrame->addTestEnemey();
    Director::instance().replaceScene(scene);
}

Scene* StageGlobalInfoManager::enterPrologue() {
    m_StageName = "stage0";
    if (!GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0)) {
        LogError("the package has no character for the prologue", CharacterData::kPlaceholderId);
        return nullptr;
    }
    return BattleEntry{
        .stageName = m_StageName, .type = StageType::Prologue, .isStory = true, .restartsPages = false}
        .prepare(*this);
}

Scene* StageGlobalInfoManager::enterFirstStage() {
    return BattleEntry{.stageName = "stage1", .isStory = true, .restartsPages = false, .keepsMusic = true}
        .prepare(*this);
}

Scene* StageGlobalInfoManager::enterUIStage(const std::string& stageName, UIWorldSceneType type,
                                            bool isOnlyPrepared) {
    ArmatureCache::getInstance()->clearWorldCache();
    const Hub* hub = findRecord(kHubs, type);
    m_StageName = stageName;
    m_StageType = hub ? hub->type : StageType::Hub;
    m_CurUIWorldSceneType = type;
    m_stageInfo = StageInfoConfigManager::getInstance()->getStageInfoByStageName(stageName);

    Scene* scene = hub ? hub->createScene() : nullptr;
    if (scene && !isOnlyPrepared) fadeToScene(scene);
    return scene;
}

void StageGlobalInfoManager::changeToWorld(const std::string& mapId, float heroX, const StageInfo* story,
                                           bool keepsMusic) {
    if (!GameFrame::s_pCurFrame) return;
    GameWorld* left = GameFrame::currentWorld();
    if (left) m_rooms->keep(left);
    // Nothing would load, and so nothing would take the loading screen away.
    if (left && left->getMapId() == mapId) return;
    coverBattle(findLoadingFigure(), story);
    GameFrame::s_pCurFrame->changeWorld(mapId, heroX, keepsMusic);
}

void StageGlobalInfoManager::changeTianTiLogic() {
    if (!GameFrame::s_pCurFrame || !m_stageInfo) return;
    coverBattle(GameRecord::getInstance()->getCurRoleData(m_StageType, 0), nullptr);
    GameFrame::s_pCurFrame->changeWorld(towerMapId(-1), m_stageInfo->simpleInfo.enterPos, false);
}

std::string StageGlobalInfoManager::getProvoker() const {
    if (!m_stageInfo || m_stageInfo->simpleInfo.provokers.empty()) return {};
    const std::vector<std::string>& provokers = m_stageInfo->simpleInfo.provokers;
    return provokers[randomIndex(provokers.size())];
}

GameWorld* StageGlobalInfoManager::getWorldByMapId(const std::string& mapId) const {
    return m_rooms->find(mapId);
}

std::string StageGlobalInfoManager::getMapFileByMapId(const std::string& mapId) const {
    if (isTestForMap()) return mapId;
    return m_stageInfo ? StageRooms::chooseMapFile(*m_stageInfo, mapId).path : "";
}

std::string StageGlobalInfoManager::getLogicFileByMapId(const std::string& mapId) {
    if (isTestForMap()) return mapId;
    if (!m_stageInfo) return {};
    const StageRooms::File file = StageRooms::chooseLogicFile(*m_stageInfo, mapId);
    if (file.drawn >= 0 && modeOf(m_StageType).hasFloors) m_TowerEndlessLogicLevel = file.drawn + 1;
    return file.path;
}

std::vector<DoorInfo> StageGlobalInfoManager::getDoorInfoByMapId(const std::string& mapId) const {
    return m_stageInfo ? StageRooms::findDoors(*m_stageInfo, mapId) : std::vector<DoorInfo>();
}

void StageGlobalInfoManager::unlockDoor(const std::string& name) {
    if (isTestForMap() || !m_stageInfo) return;
    StageRecordManager& records = *StageRecordManager::getInstance();
    records.unlockDoor(m_StageName, name);
    // After a win the battle's copy replaces the record's doors.
    auto& attempts = RecordHelper::getInstance()->m_tmpStageRecordInfos;
    if (StageRecordInfo* attempt = findRecord(attempts, records.getRecordId(m_StageName)))
        attempt->unlockDoor.push_back(name);

    if (StageInOutDesc* door = findRecord(m_stageInfo->door, name)) door->isHide = false;
    if (GameWorld* world = GameFrame::currentWorld()) world->unlockDoor(name);
    if (TopologyContent* diagram = getTopologyContent()) diagram->updateDoorState();
}

void StageGlobalInfoManager::createTopologyNode() {
    if (m_stageInfo) m_rooms->drawDiagram(*m_stageInfo);
}

TopologyContent* StageGlobalInfoManager::getTopologyContent() const {
    return m_rooms->getDiagram();
}

void StageGlobalInfoManager::setCurrentNode() {
    if (getTopologyContent() && GameFrame::currentWorld())
        getTopologyContent()->setCurrentNode(GameFrame::currentWorld()->getMapId());
}

void StageGlobalInfoManager::clearWorldData() {
    m_rooms->clear();
    m_fighters->teammates.clear();
}

void StageGlobalInfoManager::addKillEnemyTypeCount(const std::string& typeId, int count) {
    m_killEnemyTypeCounts[typeId] += count;
}

int StageGlobalInfoManager::getKillEnemyTypeIdCount(const std::string& typeId) const {
    return countIn(m_killEnemyTypeCounts, typeId);
}

int StageGlobalInfoManager::addKillEnemyNameCount(const std::string& name, int count) {
    m_killEnemyNameCounts[name] += count;
    return m_totalKills += count;
}

int StageGlobalInfoManager::getKillEnemyNameCount(const std::string& name) const {
    return countIn(m_killEnemyNameCounts, name);
}

void StageGlobalInfoManager::getATreasure(int treasureId) {
    StageRecordInfo* attempt = findRecord(RecordHelper::getInstance()->m_tmpStageRecordInfos,
                                          StageRecordManager::getInstance()->getRecordId(m_StageName));
    if (!attempt || std::ranges::count(attempt->getTreasureIds, treasureId) > 0) return;
    attempt->getTreasureIds.push_back(treasureId);

    GameRecord& record = *GameRecord::getInstance();
    int& found = record.statistics_findTreasureTimes;
    found = clampedSum(found, 1);
    if (!isOfflineVer()) record.setTmpCacheStatisticsMap("statistics_findTreasureTimes", found);
    MissionManager::getInstance()->finishAchievementRow(kFirstTreasureAchievement, found);
}

void StageGlobalInfoManager::getADropItem(const std::string& reward) {
    AudioManager::getInstance()->playSoundEffectOnce("fight_getDrop", false);
    ++m_dropItemIdMap[reward];
    const int coins = coinsIn(m_dropItemIdMap);
    if (modeOf(m_StageType).isCoinHunt && coins >= coinLimitOf(m_StageName)) m_LimitCoinGet = true;
    if (OperateLayer* controls = GameFrame::currentControls()) controls->setCoinGetNum(coins);
}

void StageGlobalInfoManager::setRaidTmData(StageType type) {
    const GameRecord& record = *GameRecord::getInstance();
    const std::vector<int>& lineup = record.getCurRoleIds(type);
    for (std::size_t slot = 1; slot < lineup.size(); ++slot) {
        const int id = lineup[slot];
        const CharacterData* character = findRecord(record.m_characterDataMap, id);
        if (!character || id == record.getCurRoleId(type, 0)) continue;
        if (modeOf(m_StageType).keepsWounds && hasFallenInDuel(id)) continue;
        RaidTeammateData teammate;
        teammate.name = "tmPlayer" + std::to_string(slot);
        teammate.charData.charData = *character;
        addRaidTmData(teammate.name, teammate);
    }
}

void StageGlobalInfoManager::addRaidTmData(const std::string& name, const RaidTeammateData& teammate) {
    m_fighters->teammates.emplace(name, teammate);
}

RaidTeammateData StageGlobalInfoManager::getRaidTmData() const {
    return m_fighters->teammates.empty() ? RaidTeammateData() : m_fighters->teammates.begin()->second;
}

std::map<std::string, RaidTeammateData>& StageGlobalInfoManager::getRaidTmDataMap() {
    return m_fighters->teammates;
}

std::map<int, OfflineOppEntData>& StageGlobalInfoManager::getPvpOppEntDataMap() {
    return m_fighters->opponents;
}

bool StageGlobalInfoManager::hasPubBossDrumbuff() const {
    return PubBossMgr::getInstance()->hasPubBossDrumbuff(m_CurPubBossType);
}

void StageGlobalInfoManager::loadTestForMapRoleConfig(const std::string& path) {
    TiXmlDocument document;
    loadFileToDoc(path, document);
    const TiXmlElement* role = TiXmlHandle(&document).FirstChildElement().FirstChildElement().Element();
    m_testForMapRole = {.playerId = getStringValue(role, "playerId", ""),
                        .assistRoleId = getStringValue(role, "assistRoleId", ""),
                        .hp = getIntValue(role, "hp", 0),
                        .level = getIntValue(role, "level", 0),
                        .enterPosX = getFloatValue(role, "enterPosX", 0)};
}

}  // namespace Orvanta
