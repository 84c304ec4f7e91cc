#include "features/shop/offers/LimitTimeChargeLayer.h"

#include "config/LocaleManager.h"
#include "core/lists/RewardList.h"
#include "core/text/TextHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/shop/shops/openChargeShop.h"
#include "record/GameRecord.h"

namespace Orvanta {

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
    if (!isBuilt) return false;
    const GameRecord& record = *GameRecord::getInstance();
    tip->setString(record.getLimitTimeChargeDesc());
    m_buyBtn->setBtnLabelString(localized("id_go_charge"));
    fillRewardList(*gifts, splitToStringVector(record.getLimitTimeChargeRewards(), ","),
                   {.maxWidth = 500, .boxScale = 0.7f, .cellScale = 0.8f, .gap = 16, .hasTooltips = true});
    _updateTimeLabel();
    schedule([this](float) { _updateTimeLabel(); }, 1, "_updateTimeLabel");
    setAllGlobalZOrder(1000);
    swallowAllTouchEvent(nullptr);
    return true;
}

void LimitTimeChargeLayer::_updateTimeLabel() {
    const int left = GameRecord::getInstance()->getLimitTimeChargeLeftTime();
    m_timeLabel->setString(localized("id_reduce_left_time_%s", getCommonTimeStrHMSwithDot(left)));
    m_buyBtn->setTouchEnabled(left >= 1);
    m_buyBtn->setColorType(left >= 1 ? ButtonWithLabel::ColorType::gold : ButtonWithLabel::ColorType::gray);
}

}  // namespace Orvanta
