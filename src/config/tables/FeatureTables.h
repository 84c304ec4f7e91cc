#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/FuncUIType.h"
#include "config/records/ItemRecords.h"
#include "record/types/ActivityInfo.h"

namespace Orvanta {

// When a function of the town opens, and what its notice says before.
struct FuncUnlockData {
    FuncUIType functionType = FuncUIType::Talent;
    // "stage" and the stage's number.
    std::string unlockStage;
    std::string unlockDesc1;
    std::string unlockDesc2;
    // -1 when the function opens by its stage.
    int unlockLevel = -1;
};

struct TowerRewardConfig {
    std::vector<std::string> rewardIds;
    std::vector<float> weights;
    int floor = 0;
    int fight = 0;
};

struct FortData {
    std::string title;
    std::string fortIcon;
    int rarity = 0;
    std::map<std::string, std::string> holdNowRewardMap;
    std::map<std::string, std::string> holdContinueRewardMap;
    std::string stageId;
    std::string bossId;
};

struct GoldGetWayData {
    int NavId = 0;
    std::string Title;
    std::string Desc;
    std::string Icon;
    int Gold = 0;
};

// Small tables of single features.
class FeatureTables {
public:
    void loadFuncUnlockInfo();
    void setNwFuncUnlockInfo(const FuncUnlockData& data);
    std::map<FuncUIType, FuncUnlockData> getFuncUnlockMap() const { return m_funcUnlockMap; }
    // The index of the stage that opens the function, -1 when a record on the way opens by no stage.
    // `remaining` becomes the number of stages still to unlock.
    int getFuncUnlockStageIdx(FuncUIType type, int& remaining) const;

    void loadActivityConfig();

    void loadTowerExtroInfo();
    void setNwTowerRewardData(int floor, const TowerRewardConfig& config);

    void loadMainCharIdVec();

    void setNwFortDataList(const std::vector<FortData>& list);
    void setNwGoldGetWatDataList(const std::vector<GoldGetWayData>& list);

    // After the items.
    void loadPetGemInfo();
    void setNwPetGemInfo(const std::string& gemId, const PetGemInfo& info);
    // The gem of the same type one level up, or null.
    PetGemInfo* getNextLevGemInfoById(const std::string& gemId);

    std::map<FuncUIType, FuncUnlockData> m_funcUnlockMap;
    std::unordered_map<std::string, ActivityInfo> m_activityConfigMap;
    std::unordered_map<int, TowerRewardConfig> m_towerRewardConfigMap;
    std::vector<std::string> m_mainCharIdVec;
    std::vector<FortData> m_fortDataVec;
    std::vector<GoldGetWayData> m_goldGetWayDataVec;
    std::map<std::string, PetGemInfo> m_petGemInfoMap;
};

}  // namespace Orvanta
