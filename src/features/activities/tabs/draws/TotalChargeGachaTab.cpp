#include "features/activities/tabs/draws/TotalChargeGachaTab.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "features/activities/tabs/draws/TotalChargeGachaUI.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/shop/shops/openChargeShop.h"

namespace Orvanta {

bool TotalChargeGachaTab::init(const ActivityInfo* activity) {
    if (!initWithLayout(activity, "UI/ActivityUI/TotalChargeGachaTabNode.csb",
                        {onTap("open-bwl", [this] { onBtnClicked(); })}))
        return false;
    updateData();
    return true;
}

void TotalChargeGachaTab::updateData() {
    auto* button = ChildBinder(m_rootNode).g<ButtonWithLabel*>("open-bwl");
    button->setBtnLabelString(localized(getHaveCount() > 0 ? "id_kaqi" : "Charge"));
    button->setAvailable(getHaveCount() > 0 || getCanGetTimes() > 0);
    redraw({
        showText("activity-desc-richlabel", localized(m_activity->basic.desc)),
        showText("have-count-richlabel", localized("id_dqyycs_%d", getHaveCount())),
        showText("max-count-richlabel", localized("id_jrzdkhci_%d", getCanGetTimes())),
        showText("zk-count-richlabel",
                 localized("id_zkqbhdsbyb_%d",
                           getDrawsToSurePrize(m_activity->basic.progress, "breakEggDefiniteTimes"))),
    });
}

int TotalChargeGachaTab::getHaveCount() const {
    return clampToInt(std::int64_t{m_activity->basic.total} - m_activity->basic.progress);
}

int TotalChargeGachaTab::getCanGetTimes() const {
    return std::max(
        clampToInt(std::int64_t{getWholeParam("breakEggLimitTimes", 1)} - m_activity->basic.dayTimes), 0);
}

void TotalChargeGachaTab::onBtnClicked() {
    if (!m_owner || !m_owner->isOnTop()) return;
    if (getHaveCount() > 0) {
        if (TotalChargeGachaUI* eggs = showWindow(TotalChargeGachaUI::create()))
            eggs->m_successCallback = [tab = RefPtr(this)] { tab->countEgg(); };
    } else if (getCanGetTimes() > 0) {
        openChargeShop("SingleChargeTab");
    }
}

void TotalChargeGachaTab::onClaimed(int step, bool isOk, const std::string& text) {
    endClaim(step, isOk, text);
    if (isOk) countEgg();
}

void TotalChargeGachaTab::countEgg() {
    if (ActivityInfo* activity = m_activity.find())
        activity->basic.progress = clampedSum(activity->basic.progress, 1);
    updateData();
}

}  // namespace Orvanta
