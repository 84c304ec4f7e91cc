#pragma once

#include <string>

#include "config/GameTypes.h"

namespace Orvanta {

// The player gets so many of anything that a reward can name. Who adds it otherwise knows only some kinds.
void addGain(ItemType type, const std::string& id, int count);

}  // namespace Orvanta
