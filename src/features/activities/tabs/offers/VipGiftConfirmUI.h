#pragma once

#include "features/activities/activities/ActivityRef.h"
#include "features/activities/tabs/offers/GiftConfirmWindow.h"

namespace Orvanta {

// Asks before a VIP gift bag is bought.
class VipGiftConfirmUI : public GiftConfirmWindow {
public:
    // Null for a step that names no bag.
    static VipGiftConfirmUI* create(const ActivityRef& activity, int step) {
        return createObject<VipGiftConfirmUI>(activity, step);
    }
    using ModuleUI::init;
    bool init(const ActivityRef& activity, int step);
};

}  // namespace Orvanta
