#pragma once

#include "engine/events/KeyCode.h"

namespace Orvanta {

// Offers to leave the game when this is the phone's back key. True when other listeners should not act.
bool processBackKeyToExit(KeyCode key, bool isFromGlobalListener);

}  // namespace Orvanta
