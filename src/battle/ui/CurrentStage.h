// What the battle's screens ask of the stage that is played.
#pragma once

#include "battle/world/files/StageInfo.h"
#include "stages/StageType.h"

namespace Orvanta {

// Without a session an empty stage of the normal kind.
const StageInfo& currentStageInfo();
StageType currentStageType();
bool isStageOfType(std::initializer_list<StageType> types);

}  // namespace Orvanta
