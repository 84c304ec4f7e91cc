#include "config/tables/FeatureTables.h"

#include <tinyxml.h>

#include <cstdlib>

#include "config/ConfigDataManager.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "record/StageRecordManager.h"

namespace Orvanta {
namespace {

const Fields<FuncUnlockData> kFuncUnlockFields{
    {"functionType", &FuncUnlockData::functionType},   {"unlockStage", &FuncUnlockData::unlockStage},
    {"unlockDesc1", &FuncUnlockData::unlockDesc1},     {"unlockDesc2", &FuncUnlockData::unlockDesc2},
    {"unlockLevel", &FuncUnlockData::unlockLevel, -1},
};

const Fields<ActivityBasicInfo> kActivityFields{
    {"id", &ActivityBasicInfo::id},
    {"title", &ActivityBasicInfo::title},
    {"startTime", &ActivityBasicInfo::startTime},
    {"endTime", &ActivityBasicInfo::endTime},
    {"desc", &ActivityBasicInfo::desc},
    {"remainDays", &ActivityBasicInfo::remainDays},
};

const Fields<ActivityExtraInfo> kActivityExtraFields{
    {"cntTarget", &ActivityExtraInfo::cntTarget, 1},
    {"strTarget", &ActivityExtraInfo::strTarget},
    {"rewardDesc", &ActivityExtraInfo::desc},
    {"rewardIds", &ActivityExtraInfo::rewardIds},
};

const Fields<TowerRewardConfig> kTowerFields{
    {"rewardId", &TowerRewardConfig::rewardIds},
    {"weight", &TowerRewardConfig::weights},
    {"floor", &TowerRewardConfig::floor},
    {"fight", &TowerRewardConfig::fight},
};

}  // namespace

template <>
RecordFields<FuncUnlockData> describe() {
    return RecordFields<FuncUnlockData>{}.then([](const JsonValue& object, FuncUnlockData& data) {
        kFuncUnlockFields.read(object, data);
        // Without a level the server's rows open at any, those of the package by their stage.
        data.unlockLevel = JsonFields(object).getInt("unlockLevel", 0);
    });
}
template <>
RecordFields<TowerRewardConfig> describe() {
    return describeBy<JsonFields>(kTowerFields);
}

void FeatureTables::loadFuncUnlockInfo() {
    loadJsonTable("data/unlock/unlockFunction.json", kFuncUnlockFields, &FuncUnlockData::functionType,
                  m_funcUnlockMap);
}

void FeatureTables::setNwFuncUnlockInfo(const FuncUnlockData& data) {
    m_funcUnlockMap[data.functionType] = data;
}

int FeatureTables::getFuncUnlockStageIdx(FuncUIType type, int& remaining) const {
    const std::string kStage = "stage";
    int stageIdx = 0;
    for (const auto& [function, data] : m_funcUnlockMap) {
        if (!data.unlockStage.starts_with(kStage)) return -1;
        if (function != type) continue;
        stageIdx = std::atoi(data.unlockStage.c_str() + kStage.size()) - 1;
        break;
    }
    if (stageIdx > 0) remaining = stageIdx - StageRecordManager::getInstance()->getMaxUnlockStageIdx();
    return stageIdx;
}

void FeatureTables::loadActivityConfig() {
    forEachElement("data/activity/activity.xml", nullptr, [this](const TiXmlElement& element) {
        ActivityInfo info;
        readChild(&element, "basic", kActivityFields, info.basic);
        readChildren(firstChild(&element, "extra"), nullptr, kActivityExtraFields, info.extras);
        m_activityConfigMap.emplace(info.basic.id, info);
    });
}

void FeatureTables::loadTowerExtroInfo() {
    loadJsonTable("data/pvpActivity/TowerFight.json", kTowerFields, &TowerRewardConfig::floor,
                  m_towerRewardConfigMap);
}

void FeatureTables::setNwTowerRewardData(int floor, const TowerRewardConfig& config) {
    m_towerRewardConfigMap[floor] = config;
}

void FeatureTables::loadMainCharIdVec() {
    splitField(getStringParam("charIdList"), ",", m_mainCharIdVec);
}

void FeatureTables::setNwFortDataList(const std::vector<FortData>& list) {
    m_fortDataVec = list;
}

void FeatureTables::setNwGoldGetWatDataList(const std::vector<GoldGetWayData>& list) {
    m_goldGetWayDataVec = list;
}

void FeatureTables::loadPetGemInfo() {
    forEachObject("data/pet/petGem.json", [this](const rapidjson::Value& object) {
        PetGemInfo gem;
        recordFields<PetGemInfo>().read(object, gem);
        gem.id = gem.infoId;
        gem.itemData = ConfigDataManager::getInstance()->getItemDataByName(gem.id);
        setNwPetGemInfo(gem.id, gem);
    });
}

void FeatureTables::setNwPetGemInfo(const std::string& gemId, const PetGemInfo& info) {
    m_petGemInfoMap.emplace(gemId, info);
}

PetGemInfo* FeatureTables::getNextLevGemInfoById(const std::string& gemId) {
    const PetGemInfo* gem = findRecord(m_petGemInfoMap, gemId);
    if (!gem) return nullptr;
    for (auto& [id, other] : m_petGemInfoMap)
        if (other.gemType == gem->gemType && other.gemLevel == gem->gemLevel + 1) return &other;
    return nullptr;
}

}  // namespace Orvanta
