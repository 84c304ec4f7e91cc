#include "features/social/profile/OnlinePlayerInfoLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool OnlinePlayerInfoLayer::init(const OnlineFakePlayerInfo&) {
    return NOT_BUILT_WINDOW("OnlinePlayerInfoLayer");
}

}  // namespace Orvanta
