#include "features/shop/offers/welfare/OnlineRewardUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool OnlineRewardUI::init() {
    return NOT_BUILT_WINDOW("OnlineRewardUI");
}

}  // namespace Orvanta
