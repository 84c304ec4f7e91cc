#pragma once

#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"

namespace Orvanta {

// A limit whose ends count from the left edge of the screen; scripts and dramas both ask for it.
inline void enterMapLimitByRelativePos(GameWorld& world, float left, float right, float enterDelay,
                                       float noticeTime) {
    const float base = world.getRender()->convertWorldPosToLayer(kRoadLayer, {}).x;
    world.enterMapLimitState(base + left, base + right, enterDelay, noticeTime);
}

}  // namespace Orvanta
