#pragma once

#include <optional>

namespace Orvanta {

// What the boss duel has left of a character, in percent: 0 for the dead only. None when it has not fought.
std::optional<int> getDuelHpPercent(int charInstanceId);

}  // namespace Orvanta
