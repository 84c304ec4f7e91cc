#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "battle/world/files/StageInfo.h"

namespace Orvanta {

// A stage in a chapter's list.
struct StageListInfo {
    std::string name;
    // The stages that follow it.
    std::vector<std::string> next;
    std::string uiName;
    // 0 on the chapter's main road.
    int type = 0;
    std::string icon;
};

// A chapter.
struct SectionInfo {
    std::string name;
    std::string firstStageName;
    std::string uiName;
    std::unordered_map<std::string, StageListInfo> stages;
    int idx = -1;
    std::vector<std::string> rewardIds1;
    std::vector<std::string> rewardIds2;
    std::vector<std::string> rewardIds3;
    std::vector<std::string> rewardIds4;
    std::vector<std::string> rewardIds5;
    std::vector<std::string> rewardIds6;
    std::vector<std::string> totalRewards;
    std::vector<std::string> totalHardRewards;
    int totalRewardsStar = 0;
    int totalHardRewardsStar = 0;
    // The online configuration's section has been taken in.
    bool isMerged = false;
};

// What a stage can give, as the online configuration says it.
struct StageWinRewards {
    std::vector<std::string> winRewards1;
    std::vector<std::string> winRewards2;
    std::vector<std::string> winRewards3;
    // One for each win reward.
    std::vector<float> winRewardProbs1;
    std::vector<float> winRewardProbs2;
    std::vector<float> winRewardProbs3;
    std::vector<std::string> firstWinRewards1;
    std::vector<std::string> firstWinRewards2;
    std::vector<std::string> firstWinRewards3;
    std::vector<std::string> extraPassReward;
};

// What the online configuration says about a stage.
struct NetworkStageInfo : StageWinRewards {
    std::string name;
    int spExpend = 0;
    std::string stageTitle;
    int enterMapId = 0;
    bool isCanUseFriend = false;
    std::string stageScriptFile;
    int enterPos = 0;
    bool isShowEndAni = false;
    std::string bgMusicId;
    std::string bossIcon;
    int coinGetMin = 0;
    int coinGetMax = 0;
    int firstCoinGetMin = 0;
    int firstCoinGetMax = 0;
    int firstCharExp = 0;
    int teamExp = 0;
    int firstTeamExp = 0;
    int firstThreeStarGold = 0;
    float enemyLevelFixFactor = 0;
    int unlockLevel = 0;
    int suggestFightScore = 0;
    std::map<int, TaskRandomParam> taskConfig;
    std::map<int, Mission> totalTask;
};

// What the window before the fight shows.
struct StagePreRewards : StageWinRewards {
    bool isLoaded = false;
};

}  // namespace Orvanta
