#pragma once

#include <map>
#include <string>

#include "battle/world/files/StageInfo.h"
#include "core/base/Singleton.h"
#include "features/activities/missions/Mission.h"

namespace Orvanta {

// Achievements and the tasks of a stage.
class MissionManager : public Singleton<MissionManager> {
public:
    void loadAchievementFromConfig();
    void loadCommonTask();
    void loadTaskDesc();

    // The tasks that a stage can give.
    void setTotalLevelTasks(const std::map<int, Mission>& tasks);
    // Draws those of the stage, one for each of `m_randomTasks`.
    void randomGenerateStageTask(const std::string& stageName);

    // Reports progress to the achievement of this type; true when it is complete.
    bool finishAchievement(int type, int value);
    // To a row of three, whose types follow each other.
    void finishAchievementRow(int firstType, int value);
    // Whether what must come before it is claimed.
    bool isNeedShow(const Mission& mission) const;
    // Null when it is missing or claimed.
    Mission* getUnclaimedMissionByType(int type);

    bool finishAchievement(int type, const std::string& stageName);
    void checkStageTaskIsComplete(const std::string& stageName);
    // What a stage's script says of its tasks.
    void stageTaskFinish(int slot);
    void stageTaskFailed(int slot);
    void changeStageTask(int slot, int type, int count, float lower, float upper, const std::string& text);

    std::map<int, TaskRandomParam> m_randomTasks;
    // The player's achievements by type.
    std::map<int, Mission> m_allAchievementMap;
    int m_totalAchPoint = 0;
};

}  // namespace Orvanta
