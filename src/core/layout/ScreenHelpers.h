#pragma once

#include <string>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

namespace Orvanta {

// The window in points, stored at the launch.
inline Size phoneSize{1136, 640};
// Of a battle's controls, tips and windows: above its world.
inline constexpr float kBattleUiZOrder = 1000;

// The scale at which a picture drawn for the design size covers the window.
float getScreenScale();
// X of the screen's centre in the battle's world; 0 outside a battle.
float getCameraCenterPos();

// Saves this part of the node's picture as `getScreenShotFileName`.
void screenShotWithRect(Node* node, const Vec2& origin, const Size& size);
std::string getScreenShotFileName();

}  // namespace Orvanta
