#pragma once

#include <optional>

#include "engine/events/KeyCode.h"
#include "engine/events/Touch.h"

namespace Orvanta {

// The numbers that an activity finds in its events.

// Of a MotionEvent's masked action; none for one that moves no finger.
std::optional<TouchPhase> phaseOfAction(int action);
// Of a KeyEvent's key.
KeyCode keyOfAndroid(int code);

}  // namespace Orvanta
