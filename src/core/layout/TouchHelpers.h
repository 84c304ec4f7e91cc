#pragma once

#include <functional>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
class Touch;
}  // namespace engine

namespace Orvanta {

bool isTouchOn(const Node& node, const Touch* touch);
// Hears every touch that begins anywhere and that nothing in front of the node takes. It takes none itself.
void hearTouches(Node& node, std::function<void()> began);
// Nothing behind the node is touched any more.
void blockTouches(Node& node);
// A tap as from the screen, counted from its top left: it begins in the next turn and ends in the one after.
void postTap(const Vec2& uiPoint, std::function<void()> ended = nullptr);

}  // namespace Orvanta
