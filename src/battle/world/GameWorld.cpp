#include "battle/world/GameWorld.h"

namespace Orvanta {

GameWorldRender* GameWorld::getRender() const {
    return NOT_BUILT("GameWorld::getRender");
}

}  // namespace Orvanta
