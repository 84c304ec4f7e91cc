/*
 * Lists gift packs under the player's gold and the time left. A tap on a card opens a confirmation
 * window, which sends the claim itself; the answer comes back to onClaimed here, and the rows are
 * refreshed. Sold-out packs are told apart by one test, used for the order, for finished rows and
 * for taps.
 */
#include "features/activities/tabs/offers/DiscountGiftsTab.h"

#include "config/LocaleManager.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/tabs/offers/DiscountGiftsConfirmUI.h"
#include "features/activities/tabs/offers/GiftCard.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/money/Payment.h"

namespace Orvanta {

bool DiscountGiftsTab::init(const ActivityInfo* activity) {
    ListView* list = nullptr;
    if (!initWithLayout(activity, "UI/ActivityUI/DiscountGiftsTabNode.csb", {bind("content-listview", list)}))
        return false;
    refreshGoldLabel();
    refreshTimeLabel();
    // Drawn once above, so that the label is right before the timer first fires.
    schedule([this](float) { refreshTimeLabel(); }, StepList::kSlowly.seconds, "refreshTimeLabel");
    const auto isSoldOut = [this](int step) { return m_activity.step(step).isExhausted(); };
    m_rows.fill(list, StepList::order(m_activity.stepCount(), isSoldOut), StepList::kSlowly,
                {std::bind_front(&DiscountGiftsTab::createRow, this),
                 std::bind_front(&DiscountGiftsTab::refreshItem, this), isSoldOut});
    return true;
}

void DiscountGiftsTab::refreshGoldLabel() {
    bindChildren(m_rootNode, {showNumber("have-gold-label", getOwnedCoins(CoinType::Gold))});
}

void DiscountGiftsTab::refreshTimeLabel() {
    bindChildren(m_rootNode, {showText("left-time-label", getTimeLabelDescDHM(&*m_activity))});
}

// Sets what stays the same for a pack, its picture and price; refreshItem adds what a purchase
// changes.
Widget* DiscountGiftsTab::createRow(int step) {
    const ActivityExtraInfo& pack = m_activity.step(step);
    return GiftCard::create("UI/ActivityUI/DiscountGiftsItemTabNode.csb",
                            {.picture = pack.strTarget,
                             .pictureSize = 140,
                             .price = std::to_string(pack.cntTarget),
                             .onChosen = [this, step] { onItemBtnClicked(step); }});
}

void DiscountGiftsTab::refreshItem(Widget& row, int step) const {
    const ActivityExtraInfo& pack = m_activity.step(step);
    bindChildren(&row, {showText("title-richlabel", localized(pack.desc))});
    // Bought so far against the limit, such as 1 of 3.
    GiftCard::showBought(row, pack.curProcess, pack.limit);
}

void DiscountGiftsTab::onItemBtnClicked(int step) {
    // Tested at the tap, because the pack may have run out since its row was made.
    if (!m_activity.step(step).isExhausted()) showWindow(DiscountGiftsConfirmUI::create(m_activity, step));
}

void DiscountGiftsTab::onClaimed(int step, bool isOk, const std::string& text) {
    endClaim(step, isOk, text);
    // The gold label needs no call here, as OBS_RecordMoneyChanged redraws it.
    if (isOk) m_rows.refreshItems();
}

}  // namespace Orvanta
