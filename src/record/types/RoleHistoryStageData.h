#pragma once

#include <string>

namespace Orvanta {

// One stage of a character's story.
struct RoleHistoryStageData {
    std::string stageId;
    std::string stageIcon;
    int curEnterTimes = 0;
    int maxEnterTimes = 0;
    int unlockLevel = 0;
};

}  // namespace Orvanta
