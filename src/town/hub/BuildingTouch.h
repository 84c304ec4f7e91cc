#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace Orvanta {

class EnvObject;

// The invisible button of a building in a hub's world. It leaves its touches to the world, too.
Widget* addTouchArea(EnvObject& house, const std::string& name);
// The building swells under the finger. True when this event ends a tap.
bool followBuildingTouch(Widget& touchArea, Widget::TouchEventType type);

}  // namespace Orvanta
