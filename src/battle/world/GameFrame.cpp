#include "battle/world/GameFrame.h"

namespace Orvanta {

EntityObject* GameFrame::getPlayer() const {
    return NOT_BUILT("GameFrame::getPlayer");
}

}  // namespace Orvanta
