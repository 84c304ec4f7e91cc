#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace Orvanta {

// The blinking dot that says "look here", at its host's global z-order. Null when its file is missing.
Node* addHintMark(Node& host, const std::string& name, const Vec2& position);
// Showing it again keeps the one that is there. Answers only a new one.
Node* showHintMark(Node& host, const std::string& name, const Vec2& position, bool isShown);

}  // namespace Orvanta
