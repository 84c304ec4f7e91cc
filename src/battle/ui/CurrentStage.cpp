/*
 * Answers questions about the stage being played from the session's singleton, with fallbacks for
 * when there is no session.
 */
#include "battle/ui/CurrentStage.h"

#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

const StageInfo& currentStageInfo() {
    // Static, because the function returns a reference, which must outlive the call.
    static const StageInfo kNone;
    const StageGlobalInfoManager* session = StageGlobalInfoManager::ms_singleton;
    return session && session->getStageInfo() ? *session->getStageInfo() : kNone;
}

StageType currentStageType() {
    const StageGlobalInfoManager* session = StageGlobalInfoManager::ms_singleton;
    return session ? session->getStageType() : StageType::Normal;
}

bool isStageOfType(std::initializer_list<StageType> types) {
    return std::find(types.begin(), types.end(), currentStageType()) != types.end();
}

}  // namespace Orvanta
