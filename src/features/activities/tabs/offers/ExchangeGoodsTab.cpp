/*
 * Lists exchanges of goods, ordered by whether they can still be made, and sends a tap on one as a
 * claim. m_isReady is false from the claim until its answer; meanwhile further taps are ignored
 * and lockUI answers true. onClaimed raises it again, whether the claim succeeded or not.
 */
#include "features/activities/tabs/offers/ExchangeGoodsTab.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/tabs/offers/ExchageGoodsMgr.h"
#include "features/activities/tabs/offers/ExchangeGoodsItemNode.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

bool ExchangeGoodsTab::init(const ActivityInfo* activity) {
    ListView* list = nullptr;
    if (!initWithLayout(activity, "UI/ActivityUI2/ExchangeGoodsTabNode.csb",
                        {bind("content-listview", list), pagedByArrows()}))
        return false;
    const auto isExhausted = [this](int step) { return m_activity.step(step).isExhausted(); };
    // Exhaustion outweighs missing goods: 0 can be made now, 1 lacks ingredients, 2 is exhausted,
    // 3 is both.
    const auto rankOf = [&](int step) { return 2 * isExhausted(step) + !hasIngredients(step); };
    // rankOf refers to a local of init and so serves just the ordering, while isExhausted captures
    // this alone and can be kept by the list. The cast in refresh relies on createRow making no
    // other kind of row.
    m_rows.fill(
        list, StepList::order(m_activity.stepCount(), rankOf), {.rowsAtOnce = 3, .seconds = 0},
        {.create = std::bind_front(&ExchangeGoodsTab::createRow, this),
         .refresh = [this](Widget& row,
                           int step) { static_cast<ExchangeGoodsItemNode&>(row).refresh(m_activity, step); },
         .isFinished = isExhausted});
    return true;
}

bool ExchangeGoodsTab::hasIngredients(int step) const {
    return ExchageGoodsMgr::isIngredientsEnough(splitToStringVector(m_activity.step(step).strTarget, ","));
}

Widget* ExchangeGoodsTab::createRow(int step) {
    auto* row = ExchangeGoodsItemNode::createFromCSB("UI/ActivityUI2/ExchangeGoodsItemNode.csb");
    if (row) row->m_exchangeCallback = [this, step] { onGetBtnClicked(step); };
    return row;
}

void ExchangeGoodsTab::onGetBtnClicked(int step) {
    if (!m_isReady || m_activity.step(step).isExhausted()) return;
    // Lowered before the claim is sent, so that even an immediate answer finds it down and can
    // raise it. With too few ingredients it stays up and a refusal is shown.
    m_isReady = !hasIngredients(step);
    if (m_isReady)
        showRefusal("id_act_not_enough_ingredient");
    else
        ActivityMgr::getInstance()->claimActivity(m_activity.id(), step, true);
}

// The step is not needed, since one exchange also changes the stock that other rows show.
void ExchangeGoodsTab::onClaimed(int, bool isOk, const std::string& text) {
    m_isReady = true;
    if (isOk)
        m_rows.refreshItems();
    else
        showRefusal(text);
}

}  // namespace Orvanta
