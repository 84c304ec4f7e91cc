/*
 * Draws one exchange as a run of boxes: ingredients, an arrow in the place of one box, then
 * rewards. refresh passes the index of the next free box from one part to the next, so both sides
 * share the same five boxes. The boxes are bound in initAfterCSBLoaded, which has to run before
 * refresh. A tap goes to m_exchangeCallback, which the owner sets.
 */
#include "features/activities/tabs/offers/ExchangeGoodsItemNode.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "record/GameRecord.h"

namespace Orvanta {

void ExchangeGoodsItemNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    Node* background = nullptr;
    bindChildren(this, {
                           bind("bg", background),
                           bind("jiantou-node", m_arrow),
                           labelledButton("get-btn", "id_act_exchange", ButtonWithLabel::ColorType::gold,
                                          [this] {
                                              if (m_exchangeCallback) m_exchangeCallback();
                                          }),
                       });
    // The layout names the boxes 0-ib to 4-ib.
    for (int i = 0; i < kBoxes; ++i) ChildBinder(this).b(&m_boxes[i], std::to_string(i) + "-ib");
    setContentSize(background->getBoundingBox().size);
}

void ExchangeGoodsItemNode::refresh(const ActivityRef& activity, int index) {
    const ActivityExtraInfo& step = activity.step(index);
    // A row is refreshed repeatedly, so boxes from the last time are hidden before the new ones
    // are shown.
    for (ItemBoxWithText* box : m_boxes) box->setVisible(false);
    const int afterIngredients =
        refreshIconsPart(splitToStringVector(step.strTarget, ","), 0, Side::ingredients);
    // With two ingredients in boxes 0 and 1 the arrow stands at box 2, and the rewards start at
    // box 3.
    refreshIconsPart(step.rewardIds, refreshArrowIcon(afterIngredients), Side::rewards);
    // The first number is what remains: a limit of 5 with 2 done shows 3 and 5. The wider type
    // keeps the subtraction from overflowing.
    bindChildren(
        this, {
                  showText("name-label", localized(step.desc)),
                  showText("rate-label", localized("id_act_ci_%d_%d",
                                                   std::int64_t{step.limit} - step.curProcess, step.limit)),
                  showIf("got-mask", step.isExhausted()),
              });
}

int ExchangeGoodsItemNode::refreshIconsPart(const std::vector<std::string>& goods, int next, Side side) {
    for (const std::string& entry : goods) {
        // The index moves on only after an entry was drawn, so an unknown item leaves no gap. The
        // range is tested first because next can come in as 6, and entries beyond the last box are
        // dropped.
        if (next < kBoxes && refreshItem(entry, *m_boxes[next], side)) m_boxes[next++]->setVisible(true);
    }
    return next;
}

// Uses up a box's place without showing the box, hence the extra 1. If five ingredients fill the
// boxes, the arrow is hidden and the answer is 6, which leaves no room for rewards.
int ExchangeGoodsItemNode::refreshArrowIcon(int next) {
    m_arrow->setVisible(next < kBoxes);
    if (next < kBoxes) m_arrow->setPosition(m_boxes[next]->getPosition());
    return next + 1;
}

bool ExchangeGoodsItemNode::refreshItem(const std::string& goods, ItemBoxWithText& box, Side side) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const RewardDataInfo info = tables.getFormatRewardInfo(goods);
    if (!showItemInBox(box, info.ItemId, info.RewardNum)) return false;
    if (ItemDataInfoBase* kind = tables.getPackDataItemByName(info.ItemId))
        box.setData({.cellConfig = tables.getCellConfigInfo(tables.getItemDataByName(info.ItemId)->SrcName),
                     .count = 1,
                     .kindData = kind});
    box.setItemName("");
    box.setTouchEnabled(true);
    // A reward shows the number given, an ingredient the number owned beside the number needed,
    // such as 3 and 5.
    if (side == Side::rewards)
        box.setInnerNum(info.RewardNum);
    else
        box.setInnerNumWithTotal(GameRecord::getInstance()->getItemInfoItemCount(info.ItemId),
                                 info.RewardNum);
    return true;
}

}  // namespace Orvanta
