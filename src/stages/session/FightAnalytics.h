#pragma once

#include <string>

#include "config/StageType.h"

namespace Orvanta {

// Tells the analytics services that a level begins, and with whom and what the player goes in.
void _analysisWhenEnterGame(const std::string& levelName, StageType lineup, const std::string& itemId);

}  // namespace Orvanta
