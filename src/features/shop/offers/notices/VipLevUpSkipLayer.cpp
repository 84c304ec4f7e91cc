#include "features/shop/offers/notices/VipLevUpSkipLayer.h"

#include "features/shop/shops/openChargeShop.h"

namespace Orvanta {

bool VipLevUpSkipLayer::init() {
    return initNotice("UI/Common/VipLevUpSkipLayer.csb", {onTap("skipBtn", [this] { closeThen(onSkip); })});
}

void VipLevUpSkipLayer::offerCharge(int level, int needed) {
    VipLevUpSkipLayer* notice = create();
    if (!notice) return;
    notice->setLevTip(level, needed);
    notice->onSkip = [] { openChargeShop(); };
    showWindow(notice);
}

}  // namespace Orvanta
