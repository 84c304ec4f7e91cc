#pragma once

#include "engine/base/Color.h"

namespace Orvanta {

// The colour of the names of things of this rarity.
Color3B getRarityColor(int rarity);

}  // namespace Orvanta
