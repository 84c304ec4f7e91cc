// The stage that is being played.
#pragma once

#include "battle/world/files/StageInfo.h"
#include "stages/StageMode.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

// Null between two sessions, and the second also before a stage is entered.
inline StageGlobalInfoManager* findStageSession() {
    return StageGlobalInfoManager::getInstance();
}

inline const StageInfo* findStageInfo() {
    return findStageSession() ? findStageSession()->getStageInfo() : nullptr;
}

// Begins one when there is none.
inline StageGlobalInfoManager& stageSession() {
    return *StageGlobalInfoManager::ensure();
}

// Without a stage an empty one, of the normal kind.
inline const StageInfo& currentStageInfo() {
    static const StageInfo none;
    return findStageInfo() ? *findStageInfo() : none;
}

inline StageType currentStageType() {
    return findStageSession() ? findStageSession()->getStageType() : StageType::Normal;
}

inline const StageMode& currentMode() {
    return modeOf(currentStageType());
}

}  // namespace Orvanta
