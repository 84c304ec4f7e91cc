#pragma once

#include "engine/scene/FadeTransition.h"

namespace Orvanta {

// How the game changes scenes: through a colour that lies above everything.
using OVTransitionFade = FadeTransition;

}  // namespace Orvanta
