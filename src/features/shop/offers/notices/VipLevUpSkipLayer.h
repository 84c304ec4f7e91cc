#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

// Tells that the VIP level is too low.
class VipLevUpSkipLayer : public SkipNotice {
public:
    static VipLevUpSkipLayer* create() { return createObject<VipLevUpSkipLayer>(); }
    // Opens one whose button leads to the shop.
    static void offerCharge(int level, int needed);
    bool init() override;

    void setLevTip(int level, int needed) { showTip("id_needVipInfo_%d_%d", level, needed); }

    // After the window has closed.
    std::function<void()> onSkip;
};

}  // namespace Orvanta
