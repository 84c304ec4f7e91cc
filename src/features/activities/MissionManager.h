#pragma once

#include <map>

#include "core/Singleton.h"
#include "features/activities/Mission.h"

namespace Orvanta {

// Achievements and the tasks of a stage.
class MissionManager : public Singleton<MissionManager> {
public:
    void loadAchievementFromConfig();
    void loadCommonTask();
    void loadTaskDesc();

    // Reports progress to the achievement of this type; true when it is complete.
    bool finishAchievement(int type, int value);
    // To a row of three, whose types follow each other.
    void finishAchievementRow(int firstType, int value);

    // The player's achievements by type.
    std::map<int, Mission> m_allAchievementMap;
    int m_totalAchPoint = 0;
};

}  // namespace Orvanta
