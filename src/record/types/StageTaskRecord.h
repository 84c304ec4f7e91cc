#pragma once

#include <queue>

#include "record/types/Mission.h"

namespace Orvanta {

// A task of a stage and how far the player got with it.
struct StageTaskRecord {
    int type = -1;
    bool isComplete = true;
    bool isCommon = false;
    Mission mission;
    bool hasMission = false;
    bool isAutoUpdate = true;
    // Tasks that follow this one.
    std::queue<int> nextTypes;
};

}  // namespace Orvanta
