#pragma once

#include "battle/actors/entity/EntityTypes.h"
#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

namespace Orvanta {

// The flash of a blow from this direction, which its caller places. Null for a kind without one.
Node* showHitFlash(Node& parent, HitVisualType kind, const Vec2& direction, bool isBig, float globalZOrder);

}  // namespace Orvanta
