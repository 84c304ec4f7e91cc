#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// Achievements and the tasks of a stage.
class MissionManager : public Singleton<MissionManager> {
public:
    void loadAchievementFromConfig();
    void loadCommonTask();
    void loadTaskDesc();

    // Reports progress to the achievement of this type; true when it is complete.
    bool finishAchievement(int type, int value);
};

}  // namespace Orvanta
