#pragma once

#include "config/GameTypes.h"

namespace Orvanta {

// The key of a kind's name; empty for the kinds that have none.
const char* getItemTypeString(ItemType type);

}  // namespace Orvanta
