#pragma once

#include <string>

namespace engine {
class Armature;
}

namespace Orvanta {

// Plays the movement every `interval` seconds, for ever.
void playAnimationWithInterval(Armature* armature, const std::string& movement, float interval);
// Plays it once after a random pause within `spread` of `mean`, and at its end the same again. Takes the
// armature's movement handler. By name it waits for whatever else the armature plays.
void playAnimationWithInterval(Armature* armature, int movementIndex, float mean, float spread);
void playAnimationWithInterval(Armature* armature, const std::string& movement, float mean, float spread);

}  // namespace Orvanta
