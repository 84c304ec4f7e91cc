#pragma once

namespace Orvanta {

// The kinds of scenery, by the numbers that maps give them.
enum class EnvObjectTypes : int { Sprite = 0, Armature = 1, Particle = 2, Custom = 3 };

}  // namespace Orvanta
