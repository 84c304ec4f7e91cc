#pragma once

#include <string>
#include <unordered_map>

#include "config/records/StageConfigRecords.h"
#include "core/base/Singleton.h"

namespace Orvanta {

// The chapters with their stages. A stage's own file is read when someone first asks for it.
class StageInfoConfigManager : public Singleton<StageInfoConfigManager> {
public:
    StageInfoConfigManager();
    ~StageInfoConfigManager() override;

    void loadSectionInfo();
    // Null when there is no such chapter.
    SectionInfo* getSectionInfoBySectionIdx(int idx);
    StageListInfo* getStageListInfo(int idx, const std::string& stageName);
    bool checkStageIsMainRoad(const std::string& stageName, int idx);
    int getSectionCount() const { return static_cast<int>(m_sectionInfos.size()); }
    // Every chapter counts as ten stages.
    int getTotalSectionStageCount() const { return getTotalSectionStageCount(getSectionCount()); }
    int getTotalSectionStageCount(int sections) const { return sections * 10; }
    // -1 when no chapter lists the stage.
    int findSectionIndexByStageName(const std::string& stageName);

    // Never null. With the flag, which is for stages of chapters, the hard file while the difficulty is hard.
    StageInfo* getStageInfoByStageName(const std::string& stageName, bool useDifficulty = false);
    // The server has sent another file of this name: the next who asks has it read anew.
    void forgetStageFile(const std::string& fileName) { m_cachedStages[fileName].generation = -1; }
    // Never null.
    StagePreRewards* getStagePreRewards(const std::string& stageName);
    void loadStagePreRewards() {}

    void setNetworkSectionInfos(std::unordered_map<int, SectionInfo> sections);
    void addNetworkStageInfo(const std::string& stageName, const NetworkStageInfo& info);
    NetworkStageInfo* getNetworkStageInfoByStageName(const std::string& stageName);

private:
    std::unordered_map<int, SectionInfo> m_sectionInfos;
    std::unordered_map<int, SectionInfo> m_networkSectionInfos;
    // A stage's file, with the doors that the player has opened: the next player needs it anew.
    struct CachedStage {
        StageInfo info;
        int generation = -1;
    };
    // By file name.
    std::unordered_map<std::string, CachedStage> m_cachedStages;
    std::unordered_map<std::string, NetworkStageInfo> m_networkStageInfos;
    std::unordered_map<std::string, StagePreRewards> m_stagePreRewards;
};

}  // namespace Orvanta
