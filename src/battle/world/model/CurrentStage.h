// What a world asks of the stage session, which may be absent.
#pragma once

#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

inline StageGlobalInfoManager* stageSession() {
    return StageGlobalInfoManager::ms_singleton;
}

inline bool isStageOfType(StageType type) {
    return stageSession() && stageSession()->getStageType() == type;
}

inline const StageInfo* currentStageInfo() {
    return stageSession() ? stageSession()->getStageInfo() : nullptr;
}

}  // namespace Orvanta
