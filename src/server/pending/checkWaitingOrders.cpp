#include "server/pending/checkWaitingOrders.h"

#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"
#include "features/shop/shops/ChargeRewards.h"
#include "server/features/WebServersPayments.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

void checkWaitingOrders() {
    CacheWebserversData& waiting = *CacheWebserversData::getInstance();
    for (const std::string& orderId : std::set(waiting.getOrders())) {
        WebServersPayments::checkPayIsOk(orderId, [orderId](bool isPaid) {
            if (!isPaid) return;
            CacheWebserversData::getInstance()->settleOrder(orderId);
            showNotice(localized("id_payment_arrived"));
            celebrateCharge();
        });
    }
}

}  // namespace Orvanta
