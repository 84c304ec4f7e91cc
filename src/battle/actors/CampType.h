#pragma once

namespace Orvanta {

// The side that an entity fights on.
enum class CampType : int { Player = 0, Enemy = 1, Neutral = 2 };

}  // namespace Orvanta
