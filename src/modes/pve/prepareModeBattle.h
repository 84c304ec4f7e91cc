#pragma once

#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

// Once the server has agreed to a fight: a new session with the player's lineup for this mode as teammates,
// and silence. The caller enters the stage: prepareModeBattle(StageType::Tower).enterTianTiStage(-1).
StageGlobalInfoManager& prepareModeBattle(StageType mode);

}  // namespace Orvanta
