#pragma once

#include "engine/base/Color.h"

namespace Orvanta {

// From 1, white, to 5.
Color3B getLevelColor(int level);
// The colour of the names of things of this rarity.
Color3B getRarityColor(int rarity);

}  // namespace Orvanta
