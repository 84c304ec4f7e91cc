#pragma once

#include "battle/world/files/StageInfo.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

// The stage that is being played.

inline StageGlobalInfoManager& stageSession() {
    return *StageGlobalInfoManager::ensure();
}

inline StageType currentStageType() {
    return stageSession().getStageType();
}

inline bool isStageOfType(std::initializer_list<StageType> types) {
    return std::ranges::find(types, currentStageType()) != types.end();
}

// An empty one before a stage is entered.
inline const StageInfo& currentStageInfo() {
    static const StageInfo none;
    const StageInfo* info = stageSession().getStageInfo();
    return info ? *info : none;
}

}  // namespace Orvanta
