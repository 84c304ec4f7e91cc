/*
 * Fills a seven-day board with the gold spent per day, works out the refund and lets the player
 * claim it. Here basic.cost holds the claim state, not an amount, and basic.curStep is the current
 * day counted from 0. A tap claims step 0; the answer arrives in onClaimed, which redraws the
 * board through updateData.
 */
#include "features/activities/tabs/ladders/OpenServerCostGoldTab.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/NumberTexts.h"
#include "core/widgets/ButtonBinding.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

namespace {

constexpr int kDays = 7;

}  // namespace

bool OpenServerCostGoldTab::init(const ActivityInfo* activity) {
    if (!initWithLayout(activity, "UI/ActivityUI/StartSerialChargeActivityTab.csb",
                        {labelledButton("get-bwl", "GetReward", ButtonWithLabel::ColorType::gray,
                                        [this] { onBtnClicked(); })}))
        return false;
    updateData();
    return true;
}

void OpenServerCostGoldTab::updateData() {
    // The loop reads steps 0 to 6, so a shorter activity draws neither days nor state nor refund.
    if (m_activity.stepCount() < kDays) return;
    for (int day = 0; day < kDays; ++day) {
        const std::string slot = "hb_" + std::to_string(day);
        // Days after the current one are masked: with curStep 2 these are hb_3 to hb_6.
        bindChildren(m_rootNode,
                     {showIf(slot + "/mask-sprite", day > m_activity->basic.curStep),
                      showText(slot + "/count-label", createCoinString(m_activity.step(day).curProcess))});
    }
    showState();
    redraw({showText("get-num-label", writeOut(getRefund()))});
}

void OpenServerCostGoldTab::showState() {
    const int state = m_activity->basic.cost;
    if (state == ActivityExtraInfo::kClaimable)
        redraw({showText("day-label", localized("get reward")), showText("day-num-richlabel", "")});
    else if (state == ActivityExtraInfo::kClaimed)
        redraw({showText("day-label", localized("get reward") + ":"),
                showText("day-num-richlabel", localized("getAlready"))});
    else
        redraw({showText("day-num-richlabel",
                         localized("id_ac_%d_day", clampedSum(m_activity->basic.curStep, 1)))});
    redraw({showRedButton("get-bwl", state == ActivityExtraInfo::kClaimed ? "getAlready" : "GetReward",
                          state == ActivityExtraInfo::kClaimable)});
}

// A configured factor times the progress: 0.2 and 1000 would give 200.
float OpenServerCostGoldTab::getRefund() const {
    return getFormulaParam("activity_7day_cost_y", 1) * static_cast<float>(m_activity->basic.progress);
}

void OpenServerCostGoldTab::onBtnClicked() {
    if (m_activity->basic.cost == ActivityExtraInfo::kClaimable) claim(0);
}

void OpenServerCostGoldTab::onClaimed(int step, bool isOk, const std::string& text) {
    // Raised before the refusal is handled, so a refused claim leaves the tab ready too.
    m_isReady = true;
    if (!isOk) return showRefusal(text);
    if (step != 0) return;
    updateData();
    // The refund is a float, and the hint takes a whole number.
    OverlapHint::showGetGold("", Value(getRefund()).asInt());
}

}  // namespace Orvanta
