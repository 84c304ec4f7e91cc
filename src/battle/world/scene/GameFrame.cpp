#include "battle/world/scene/GameFrame.h"

namespace Orvanta {

GameWorld* GameFrame::getWorld() const {
    return NOT_BUILT("GameFrame::getWorld");
}

EntityObject* GameFrame::getPlayer() const {
    return NOT_BUILT("GameFrame::getPlayer");
}

}  // namespace Orvanta
