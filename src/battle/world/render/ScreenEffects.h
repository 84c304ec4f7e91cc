// Armatures that a battle shows over the whole screen.
#pragma once

#include <string>

#include "engine/base/Geometry.h"

namespace engine {
class Armature;
}

namespace Orvanta {

// Plays its first movement as it was authored; null when the armature is missing.
Armature* showAtScreenCenter(Node& frame, const std::string& file, const std::string& name,
                             float globalZOrder);
void removeAfter(Node& node, float seconds);
// They close in from beyond the edges and draw back.
void showSpeedLines(Node& frame, float duration);
// Plays the movement that has the armature's name, once.
void showScreenArmature(Node& frame, const std::string& file, const std::string& name, const Vec2& position);

}  // namespace Orvanta
