#pragma once

#include "features/activities/activities/ActivityRef.h"
#include "features/activities/tabs/offers/GiftConfirmWindow.h"

namespace Orvanta {

// Asks before a discount pack is bought.
class DiscountGiftsConfirmUI : public GiftConfirmWindow {
public:
    // Null for a missing step.
    static DiscountGiftsConfirmUI* create(const ActivityRef& activity, int step) {
        return createObject<DiscountGiftsConfirmUI>(activity, step);
    }
    using ModuleUI::init;
    bool init(const ActivityRef& activity, int step);
};

}  // namespace Orvanta
