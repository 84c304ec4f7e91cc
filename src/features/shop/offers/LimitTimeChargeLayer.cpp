/*
 * Shows a charge offer that ends at a set time, with its description, its gifts and a button to
 * the charge shop. init() fills the description and gifts once from the record, then starts a
 * countdown that hands the remaining seconds to showTimeLeft(). Only the time label and the button
 * are members, because they go on changing after init().
 */
#include "features/shop/offers/LimitTimeChargeLayer.h"

#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/shop/shops/openChargeShop.h"
#include "player/items/RewardList.h"
#include "player/notices/RecordViews.h"
#include "player/time/countDown.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

const FollowsRecord<LimitTimeChargeLayer> kFollows;

}  // namespace

bool LimitTimeChargeLayer::init() {
    Label* tip = nullptr;
    ListView* gifts = nullptr;
    const bool isBuilt =
        initWithLayout("UI/limitTimeCharge.csb", {
                                                     bind("tipLabel", tip),
                                                     bind("listView", gifts),
                                                     bind("leftTimeLabel", m_timeLabel),
                                                     bind("buyBtn", m_buyBtn),
                                                     onTap("CloseBtn", [this] { closeIfOnTop(); }),
                                                     onTap("buyBtn", [this] { leaveForChargeShop(*this); }),
                                                 });
    // The countdown writes to the label and the button, so it may start only when both are bound.
    if (!isBuilt) return false;
    const GameRecord& record = *GameRecord::getInstance();
    tip->setString(record.getLimitTimeChargeDesc());
    m_buyBtn->setBtnLabelString(localized("id_go_charge"));
    fillRewardList(*gifts, splitToStringVector(record.getLimitTimeChargeRewards(), ","),
                   {.maxWidth = 500, .boxScale = 0.7f, .cellScale = 0.8f, .gap = 16, .hasTooltips = true});
    // The end time is passed as a function that asks the record, not as a number fixed when the
    // window opens.
    countDown(
        *this, [] { return GameRecord::getInstance()->getLimitTimeChargeEndTime(); },
        [this](int seconds) { showTimeLeft(seconds); });
    return true;
}

// Keeps label and button in step: with 1 second left the button is still gold and can be tapped,
// at 0 it is gray and takes no touches.
void LimitTimeChargeLayer::showTimeLeft(int seconds) {
    m_timeLabel->setString(localized("id_reduce_left_time_%s", getCommonTimeStrHMSwithDot(seconds)));
    m_buyBtn->setTouchEnabled(seconds > 0);
    m_buyBtn->setColorType(seconds > 0 ? ButtonWithLabel::ColorType::gold : ButtonWithLabel::ColorType::gray);
}

}  // namespace Orvanta
