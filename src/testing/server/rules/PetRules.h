#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta {

// None when the table lacks it.
Value findGem(const std::string& gemId);
bool isPetUnlocked(const Value& pet);
// A pet's whole map of gems, as the game has set it. Nothing changes when the player lacks one of them.
void setPetGems(Value& player, Value change);

}  // namespace Orvanta
