#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace Orvanta {

// The badge itself, at the node's top right corner and the offset from it. Null when its file is missing.
Node* addRedDot(Node& node, const std::string& name, const Vec2& anchor, const Vec2& offset);

}  // namespace Orvanta
