#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// Achievements and the tasks of a stage.
class MissionManager : public Singleton<MissionManager> {
public:
    void loadAchievementFromConfig();
    void loadCommonTask();
    void loadTaskDesc();
};

}  // namespace Orvanta
