#include "battle/world/files/StageFile.h"

#include <tinyxml.h>

#include "battle/world/files/SimpleInfoElement.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/files/WorldFields.h"
#include "battle/world/files/WorldIO.h"
#include "config/StageInfoConfigManager.h"
#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"
#include "features/activities/missions/MissionManager.h"
#include "record/types/StageTaskType.h"

namespace Orvanta {
namespace {

constexpr int kArmatureType = 1;

const Fields<MapMapping> kMapMappingFields{
    {"id", &MapMapping::id},
    {"useRandomMap", &MapMapping::useRandomMap},
    {"mapFile", &MapMapping::mapFile},
    {"logicFile", &MapMapping::logicFile},
};

const Fields<SpawnGroupMapping> kSpawnGroupFields{
    {"id", &SpawnGroupMapping::id},
    {"groupFile", &SpawnGroupMapping::groupFile},
    {"spawnLev", &SpawnGroupMapping::spawnLev},
    {"spawnNum", &SpawnGroupMapping::spawnNum},
    {"spawnDx", &SpawnGroupMapping::spawnDx},
    {"spawnDir", &SpawnGroupMapping::spawnDir},
    {"spawnPoint", &SpawnGroupMapping::spawnPoint},
};

const Fields<StageInOutDesc> kDoorFields{
    {"name", &StageInOutDesc::name},
    {"fromMapId", &StageInOutDesc::fromMapId},
    {"toMapId", &StageInOutDesc::toMapId},
    {"isBidirectional", &StageInOutDesc::isBidirectional, true},
    {"isHide", &StageInOutDesc::isHide},
    {"fromPosX", &StageInOutDesc::fromPosX},
    {"fromPosY", &StageInOutDesc::fromPosY},
    {"fromRotate", &StageInOutDesc::fromRotate},
    {"toPosX", &StageInOutDesc::toPosX},
    {"toPosY", &StageInOutDesc::toPosY},
    {"toRotate", &StageInOutDesc::toRotate},
    {"fromSrc", &StageInOutDesc::fromSrc},
    {"toSrc", &StageInOutDesc::toSrc},
    {"fromIsLeftRight", &StageInOutDesc::fromIsLeftRight},
    {"toIsLeftRight", &StageInOutDesc::toIsLeftRight},
    {"isLeft", &StageInOutDesc::isLeft, true},
    {"isUp", &StageInOutDesc::isUp},
};

const Fields<TopologyNodeParam> kTopologyFields{
    {"type", &TopologyNodeParam::type},
    {"posX", &TopologyNodeParam::posX},
    {"posY", &TopologyNodeParam::posY},
    {"rotate", &TopologyNodeParam::rotate},
    {"scaleX", &TopologyNodeParam::scaleX, 1},
    {"scaleY", &TopologyNodeParam::scaleY, 1},
    {"id", &TopologyNodeParam::id},
};

const Fields<WinFailedParam> kWinFailedFields{
    {"type", &WinFailedParam::type},
    {"time", &WinFailedParam::time},
    {"count", &WinFailedParam::count},
    {"npcTypeId", &WinFailedParam::npcTypeId},
    {"npcName", &WinFailedParam::npcName},
    {"mapId", &WinFailedParam::mapId},
    {"winOrFailed", &WinFailedParam::winOrFailed, WinOrFailed::Win},
};

const Fields<TreasurePutInfo> kTreasureFields{
    {"id", &TreasurePutInfo::id, -1},
    {"putMapId", &TreasurePutInfo::putMapId},
    {"dropId", &TreasurePutInfo::dropId, -1},
    {"dropEffectType", &TreasurePutInfo::dropEffectType},
    {"width", &TreasurePutInfo::width, 100},
    {"height", &TreasurePutInfo::height, 100},
    {"brokenCount", &TreasurePutInfo::brokenCount, 1},
    {"dieCount", &TreasurePutInfo::dieCount, 2},
};

const Fields<BossInfo> kBossFields{
    {"bossName", &BossInfo::bossName},
    {"mapId", &BossInfo::mapId},
};

const Fields<EnemySimpleInfo> kEnemyFields{
    {"npcTypeId", &EnemySimpleInfo::npcTypeId},
};

const Fields<DropInfo> kShownDropFields{
    {"icon", &DropInfo::icon},
    {"id", &DropInfo::drop},
};

const Fields<TaskRandomParam> kRandomTaskFields{
    {"taskIdx", &TaskRandomParam::taskIdx, 1}, {"randomList", &TaskRandomParam::randomList},
    {"seqList", &TaskRandomParam::seqList},    {"commonProbability", &TaskRandomParam::commonProbability},
    {"hasTask", &TaskRandomParam::hasTask},    {"isMain", &TaskRandomParam::isMain},
};

const Fields<TextContent> kTextFields{
    {"content", &TextContent::content},
    {"time", &TextContent::time},
};

const Fields<PosHintParam> kPosHintFields{
    {"hasHint", &PosHintParam::hasHint},
    {"targetPos", &PosHintParam::targetPos, 100},
    {"targetMap", &PosHintParam::targetMap},
    {"npcName", &PosHintParam::npcName},
};

template <class Record>
Record recordOf(const TiXmlElement& element, const Fields<Record>& fields) {
    Record record;
    fields.read(&element, record);
    return record;
}

// The first record of a key stays.
template <class Map, class Record, class Key>
void addOnce(Map& map, const Record& record, Key Record::*key) {
    map.emplace(record.*key, record);
}

MapMapping readMap(const TiXmlElement& element) {
    MapMapping map = recordOf(element, kMapMappingFields);
    map.mapLength = static_cast<float>(getIntValue(&element, "mapLength", 0));
    if (map.useRandomMap) return map;
    map.mapFile = getMapCompletePath(map.mapFile);
    map.logicFile = getMapCompletePath(map.logicFile);
    return map;
}

WinFailedParam readCondition(const TiXmlElement& element) {
    WinFailedParam condition = recordOf(element, kWinFailedFields);
    condition.resetTime = getFloatValue(&element, "resetTime", condition.time);
    condition.rect = readRect(element);
    return condition;
}

TreasurePutInfo readTreasure(const TiXmlElement& element) {
    TreasurePutInfo treasure = recordOf(element, kTreasureFields);
    WorldIO::parseBaseEnvObjInfo(element.FirstChildElement("envEle"), treasure.envEle);
    if (treasure.envEle.type == kArmatureType) {
        treasure.envEle.armatureConfigFile = "Object/treasure/Treasurebox.csb";
        treasure.envEle.fileName = "Treasurebox";
    }
    return treasure;
}

LimitInfo readLimit(const TiXmlElement& element) {
    LimitInfo limit;
    limit.type = getIntValue(&element, "type", 0);
    if (limit.type == 0 || limit.type == 2) limit.name = getStringValue(&element, "param", "");
    if (limit.type == 1 || limit.type == 3 || limit.type == 4)
        limit.value = getIntValue(&element, "param", 0);
    return limit;
}

void readTexts(const TiXmlElement& element, StageTextConfig& config) {
    config.sound = getStringValue(&element, "sound", "");
    readChildren(&element, nullptr, kTextFields, config.texts);
}

using Entry = const TiXmlElement&;

// The elements that are lists, and what each of their children does.
const std::map<std::string, void (*)(Entry, StageInfo&)> kLists{
    {"mapMapping", [](Entry e, StageInfo& s) { addOnce(s.mapMapping, readMap(e), &MapMapping::id); }},
    {"spawnGroupMapping",
     [](Entry e, StageInfo& s) { s.spawnGroupMapping.push_back(recordOf(e, kSpawnGroupFields)); }},
    {"door", [](Entry e, StageInfo& s) { addOnce(s.door, recordOf(e, kDoorFields), &StageInOutDesc::name); }},
    {"topology", [](Entry e, StageInfo& s) { s.topology.push_back(recordOf(e, kTopologyFields)); }},
    {"winFailed", [](Entry e, StageInfo& s) { s.winFailed.push_back(readCondition(e)); }},
    {"treasure", [](Entry e, StageInfo& s) { s.treasure.push_back(readTreasure(e)); }},
    {"boss", [](Entry e, StageInfo& s) { s.boss.push_back(recordOf(e, kBossFields)); }},
    {"enemyInfo", [](Entry e, StageInfo& s) { s.enemyInfo.push_back(recordOf(e, kEnemyFields)); }},
    {"dropInfo", [](Entry e, StageInfo& s) { s.dropInfo.push_back(recordOf(e, kShownDropFields)); }},
    {"stageLimit", [](Entry e, StageInfo& s) { s.stageLimit.push_back(readLimit(e)); }},
    {"completeRewardInfo",
     [](Entry e, StageInfo& s) {
         splitField(getStringValue(&e, "rewardIds", ""), ",", s.completeRewardInfo);
     }},
    {"posHint",
     [](Entry e, StageInfo& s) {
         addOnce(s.simpleInfo.posHint, recordOf(e, kPosHintFields), &PosHintParam::targetMap);
     }},
};

std::string baseNameOf(const std::string& path) {
    const std::string file = path.substr(path.rfind('/') + 1);
    return file.substr(0, file.find(".xml"));
}

}  // namespace

void StageFile::read() {
    forEachElement(m_path, nullptr, [this](const TiXmlElement& element) { readElement(element); });
}

void StageFile::readElement(const TiXmlElement& element) {
    const std::string& kind = element.ValueStr();
    if (const auto list = kLists.find(kind); list != kLists.end())
        forEachChild(&element, nullptr, [&](Entry entry) { list->second(entry, m_stage); });
    else if (kind == "simpleInfo")
        readHead(element);
    else if (kind == "totalTask")
        readTasks(element);
    else if (kind == "taskConfig")
        readRandomTasks(element);
    else if (kind == "loadingConfig")
        readTexts(element, m_stage.loadingConfig);
    else if (kind == "endingConfig")
        readTexts(element, m_stage.endingConfig);
}

void StageFile::readHead(const TiXmlElement& element) {
    m_stage.name = baseNameOf(m_path);
    m_stage.stageScriptFile = getTriggerCompletePath(getStringValue(&element, "stageScriptFile", ""));
    readSimpleInfo(element, m_stage.simpleInfo);
    if (const NetworkStageInfo* online = onlineStage()) {
        overrideSimpleInfo(*online, m_stage.simpleInfo);
        m_stage.stageScriptFile = getTriggerCompletePath(online->stageScriptFile);
    }
}

void StageFile::readTasks(const TiXmlElement& element) {
    forEachChild(&element, nullptr, [this](Entry entry) {
        Mission task;
        task.loadConfig(&entry);
        addOnce(m_stage.totalTask, task, &Mission::m_type);
    });
    Mission clearStage;
    clearStage.m_type = StageTaskType::kPass;
    addOnce(m_stage.totalTask, clearStage, &Mission::m_type);
    if (const NetworkStageInfo* online = onlineStage())
        for (const auto& [type, task] : online->totalTask) m_stage.totalTask[type] = task;
}

void StageFile::readRandomTasks(const TiXmlElement& element) {
    MissionManager::getInstance()->m_randomTasks.clear();
    forEachChild(&element, nullptr, [this](Entry entry) {
        addOnce(m_stage.taskConfig, recordOf(entry, kRandomTaskFields), &TaskRandomParam::taskIdx);
    });
    if (const NetworkStageInfo* online = onlineStage())
        for (const auto& [index, task] : online->taskConfig) m_stage.taskConfig[index] = task;
}

const NetworkStageInfo* StageFile::onlineStage() const {
    return StageInfoConfigManager::getInstance()->getNetworkStageInfoByStageName(m_stage.name);
}

}  // namespace Orvanta
