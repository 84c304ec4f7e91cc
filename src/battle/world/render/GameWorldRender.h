#pragma once

#include "engine/scene/ParallaxContainer.h"

namespace Orvanta {

// Draws a battle world in layers that scroll at different speeds.
class GameWorldRender : public ParallaxContainer {
public:
    Vec2 convertWorldPosToLayer(int layerOrder, const Vec2& position) const;
};

}  // namespace Orvanta
