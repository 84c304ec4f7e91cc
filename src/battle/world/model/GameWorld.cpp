#include "battle/world/model/GameWorld.h"

namespace Orvanta {

GameWorldRender* GameWorld::getRender() const {
    return NOT_BUILT("GameWorld::getRender");
}

void GameWorld::resumeGame(bool) {
    NOT_BUILT("GameWorld::resumeGame");
}

}  // namespace Orvanta
