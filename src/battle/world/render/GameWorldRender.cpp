#include "battle/world/render/GameWorldRender.h"

namespace Orvanta {

Vec2 GameWorldRender::convertWorldPosToLayer(int, const Vec2&) const {
    return NOT_BUILT("GameWorldRender::convertWorldPosToLayer");
}

}  // namespace Orvanta
