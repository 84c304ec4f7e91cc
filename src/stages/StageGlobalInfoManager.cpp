#include "stages/StageGlobalInfoManager.h"

namespace Orvanta {

void StageGlobalInfoManager::enterStage(const std::string&) {
    NOT_BUILT("StageGlobalInfoManager::enterStage");
}

}  // namespace Orvanta
