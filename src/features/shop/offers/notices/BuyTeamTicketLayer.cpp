#include "features/shop/offers/notices/BuyTeamTicketLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool BuyTeamTicketLayer::init() {
    return NOT_BUILT_WINDOW("BuyTeamTicketLayer");
}

}  // namespace Orvanta
