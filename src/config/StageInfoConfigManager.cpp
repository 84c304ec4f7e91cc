#include "config/StageInfoConfigManager.h"

#include <tinyxml.h>

#include <utility>

#include "battle/world/files/WorldIO.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "core/files/ResourceFiles.h"
#include "record/PlayerScoped.h"
#include "record/StageRecordManager.h"

namespace Orvanta {
namespace {

const Fields<SectionInfo> kSectionFields{
    {"idx", &SectionInfo::idx, -1},
    {"uiName", &SectionInfo::uiName},
    {"name", &SectionInfo::name},
    {"rewardIds1", &SectionInfo::rewardIds1},
    {"rewardIds2", &SectionInfo::rewardIds2},
    {"rewardIds3", &SectionInfo::rewardIds3},
    {"rewardIds4", &SectionInfo::rewardIds4},
    {"rewardIds5", &SectionInfo::rewardIds5},
    {"rewardIds6", &SectionInfo::rewardIds6},
    {"totalRewards", &SectionInfo::totalRewards},
    {"totalHardRewards", &SectionInfo::totalHardRewards},
    {"totalRewardsStar", &SectionInfo::totalRewardsStar},
    {"totalHardRewardsStar", &SectionInfo::totalHardRewardsStar},
};

const Fields<StageListInfo> kStageFields{
    {"name", &StageListInfo::name},     {"next", &StageListInfo::next}, {"type", &StageListInfo::type},
    {"uiName", &StageListInfo::uiName}, {"icon", &StageListInfo::icon},
};

SectionInfo readSection(const TiXmlElement& element) {
    SectionInfo section;
    kSectionFields.read(&element, section);
    forEachChild(&element, "stage", [&](const TiXmlElement& child) {
        StageListInfo stage;
        kStageFields.read(&child, stage);
        if (section.firstStageName.empty()) section.firstStageName = stage.name;
        section.stages[stage.name] = stage;
    });
    return section;
}

// Takes over what the online section gives: its rewards and names, never its stages.
void mergeSection(const SectionInfo& online, SectionInfo& section) {
    for (auto list : {&SectionInfo::rewardIds1, &SectionInfo::rewardIds2, &SectionInfo::rewardIds3,
                      &SectionInfo::rewardIds4, &SectionInfo::rewardIds5, &SectionInfo::rewardIds6,
                      &SectionInfo::totalRewards, &SectionInfo::totalHardRewards})
        if (!(online.*list).empty()) section.*list = online.*list;
    for (auto text : {&SectionInfo::name, &SectionInfo::uiName})
        if ((online.*text).size() > 1) section.*text = online.*text;
    section.isMerged = true;
}

}  // namespace

template <>
RecordFields<SectionInfo> describe() {
    return describeBy<OnlineFields>(kSectionFields);
}

StageInfoConfigManager::StageInfoConfigManager() = default;
StageInfoConfigManager::~StageInfoConfigManager() = default;

void StageInfoConfigManager::loadSectionInfo() {
    TiXmlDocument document;
    loadFileToDoc("data/stage/sectionInfo.xml", document);
    const TiXmlElement* root = document.RootElement();
    const TiXmlElement* element = root ? root->FirstChildElement() : nullptr;
    for (; element; element = element->NextSiblingElement("info")) {
        const SectionInfo section = readSection(*element);
        m_sectionInfos[section.idx] = section;
    }
}

SectionInfo* StageInfoConfigManager::getSectionInfoBySectionIdx(int idx) {
    SectionInfo* section = findRecord(m_sectionInfos, idx);
    if (!section || section->isMerged) return section;
    if (const SectionInfo* online = findRecord(m_networkSectionInfos, idx)) mergeSection(*online, *section);
    return section;
}

StageListInfo* StageInfoConfigManager::getStageListInfo(int idx, const std::string& stageName) {
    SectionInfo* section = getSectionInfoBySectionIdx(idx);
    return section ? findRecord(section->stages, stageName) : nullptr;
}

bool StageInfoConfigManager::checkStageIsMainRoad(const std::string& stageName, int idx) {
    const StageListInfo* stage = getStageListInfo(idx, stageName);
    return stage && stage->type == 0;
}

int StageInfoConfigManager::findSectionIndexByStageName(const std::string& stageName) {
    for (int idx = 0; idx < getSectionCount(); ++idx)
        if (getStageListInfo(idx, stageName)) return idx;
    return -1;
}

StageInfo* StageInfoConfigManager::getStageInfoByStageName(const std::string& stageName, bool useDifficulty) {
    StageRecordManager& records = *StageRecordManager::getInstance();
    const std::string fileName = records.getStageInfoFileName(stageName, useDifficulty);
    CachedStage& cached = m_cachedStages[fileName];
    StageInfo& info = cached.info;
    const int generation = PlayerScoped::getGeneration();
    if (std::exchange(cached.generation, generation) == generation) return &info;
    info = {};

    if (!fileName.empty()) WorldIO::loadStageInfo("data/stage/" + fileName + ".xml", info);
    if (const StageRecordInfo* record = records.getStageRecodeInfoByStageId(stageName))
        for (const std::string& name : record->unlockDoor)
            if (StageInOutDesc* door = findRecord(info.door, name)) door->isHide = false;
    return &info;
}

StagePreRewards* StageInfoConfigManager::getStagePreRewards(const std::string& stageName) {
    StagePreRewards& rewards = m_stagePreRewards[stageName];
    if (rewards.isLoaded) return &rewards;
    if (const NetworkStageInfo* stage = getNetworkStageInfoByStageName(stageName))
        static_cast<StageWinRewards&>(rewards) = *stage;
    rewards.isLoaded = true;
    return &rewards;
}

void StageInfoConfigManager::setNetworkSectionInfos(std::unordered_map<int, SectionInfo> sections) {
    m_networkSectionInfos = std::move(sections);
}

void StageInfoConfigManager::addNetworkStageInfo(const std::string& stageName, const NetworkStageInfo& info) {
    m_networkStageInfos[stageName] = info;
}

NetworkStageInfo* StageInfoConfigManager::getNetworkStageInfoByStageName(const std::string& stageName) {
    return findRecord(m_networkStageInfos, stageName);
}

}  // namespace Orvanta
