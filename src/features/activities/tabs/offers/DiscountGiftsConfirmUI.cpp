/*
 * Fills a confirmation window with one step's rewards and its gold price, and claims that step
 * once the player agrees and has enough gold.
 */
#include "features/activities/tabs/offers/DiscountGiftsConfirmUI.h"

#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

bool DiscountGiftsConfirmUI::init(const ActivityRef& activity, int step) {
    const int price = activity.step(step).cntTarget;
    // Holds copies of the activity, step and price, since it runs after init has returned.
    const auto buy = [=] {
        if (hasGoldOrAlerts(price, "ActivitUI::DiscountGiftsConfirmUI"))
            ActivityMgr::getInstance()->claimActivity(activity.id(), step, false);
    };
    return activity.hasStep(step) &&
           initGift("UI/ActivityUI/DiscountGiftsConfirmLayer.csb", activity.step(step).rewardIds,
                    CoinType::Gold, std::to_string(price), buy);
}

}  // namespace Orvanta
