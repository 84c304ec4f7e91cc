/*
 * Builds the span of x open to something, from the world's ends or from the map's narrower bounds
 * while those are in force.
 */
#include "battle/actors/motion/XLimits.h"

#include "battle/world/model/BaseWorld.h"

namespace Orvanta {

XLimits XLimits::ofWorld(const BaseWorld& world, float margin) {
    return {static_cast<float>(world.getWorldMinLogicPos()) + margin,
            static_cast<float>(world.getWorldMaxLogicPos()) - margin, world.getIsRing()};
}

XLimits XLimits::ofMap(const BaseWorld& world, float margin) {
    // Shut bounds ignore the margin, and even a ring then has ends.
    if (!world.getIsMapLimitState()) return ofWorld(world, margin);
    return {world.getMinLimitLogicPos(), world.getMaxLimitLogicPos(), false};
}

}  // namespace Orvanta
