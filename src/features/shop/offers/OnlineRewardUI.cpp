#include "features/shop/offers/OnlineRewardUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool OnlineRewardUI::init() {
    return NOT_BUILT_WINDOW("OnlineRewardUI");
}

}  // namespace Orvanta
