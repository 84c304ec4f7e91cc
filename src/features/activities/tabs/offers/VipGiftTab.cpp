#include "features/activities/tabs/offers/VipGiftTab.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/text/NumberTexts.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "core/windows/CommonAlerts.h"
#include "engine/ui/ListView.h"
#include "features/activities/tabs/offers/GiftCard.h"
#include "features/activities/tabs/offers/VipGiftConfirmUI.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/shop/shops/openChargeShop.h"
#include "player/money/CoinShortage.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

VipGiftManager& gifts() {
    return *VipGiftManager::getInstance();
}

}  // namespace

bool VipGiftTab::init(const ActivityInfo* activity) {
    m_vipLevel = GameRecord::getInstance()->getVipLev();
    ListView* list = nullptr;
    const bool isBuilt =
        initWithLayout(activity, "UI/ActivityUI/VipGiftsTabNode.csb",
                       {
                           bind("content-listview", list),
                           showNumber("level-label", m_vipLevel),
                           labelledButton("buy-bwl", "Charge", ButtonWithLabel::ColorType::red,
                                          [] { openChargeShop("ChargeCountTab"); }),
                       });
    if (!isBuilt) return false;
    const auto isSoldOut = [this](int step) { return gifts().isSoldOut(giftIdOf(step)); };
    std::vector<int> steps = StepList::order(m_activity.stepCount(), isSoldOut);
    std::erase_if(steps, [this](int step) { return !gifts().getGiftConfigData(giftIdOf(step)); });
    m_rows.fill(list, steps, StepList::kSlowly,
                {std::bind_front(&VipGiftTab::createRow, this),
                 std::bind_front(&VipGiftTab::refreshItem, this), isSoldOut});
    scheduleUpdate();
    return true;
}

Widget* VipGiftTab::createRow(int step) {
    const VipGiftConfigData* gift = gifts().getGiftConfigData(giftIdOf(step));
    if (!gift) return nullptr;
    Widget* row = GiftCard::create("UI/ActivityUI/VipGiftsItemTabNode.csb",
                                   {.picture = gift->giftSrc,
                                    .pictureSize = 80,
                                    .price = writeOut(gift->Price),
                                    .coin = static_cast<CoinType>(gift->PriceType),
                                    .onChosen = [this, step] { onItemBtnClicked(step); }});
    bindChildren(row, {showText("vip-richlabel", localized("id_vg_zx_%d", gift->VipLv)),
                       showText("desc-richlabel", localized("id_vg_zsbx_%d", gift->VipLv))});
    return row;
}

void VipGiftTab::refreshItem(Widget& row, int step) const {
    if (const VipGiftConfigData* gift = gifts().getGiftConfigData(giftIdOf(step)))
        GiftCard::showBought(row, gifts().getHaveBuyTime(giftIdOf(step)), gift->Times);
}

void VipGiftTab::onItemBtnClicked(int step) {
    const std::string& giftId = giftIdOf(step);
    const VipGiftConfigData* gift = gifts().getGiftConfigData(giftId);
    if (!gift || gifts().isSoldOut(giftId)) return;
    if (!gifts().canBuyGift(giftId))
        showNotice(localized("id_vg_level_limit"));
    else if (!gifts().checkBuyGift(giftId, false))
        showNoCoinAlert(static_cast<CoinType>(gift->PriceType), "ActivitUI:VipGiftTab");
    else
        showWindow(VipGiftConfirmUI::create(m_activity, step));
}

void VipGiftTab::onClaimed(int, bool isOk, const std::string& text) {
    if (!isOk) showRefusal(text);
}

void VipGiftTab::update(float) {
    const int level = GameRecord::getInstance()->getVipLev();
    if (std::exchange(m_vipLevel, level) == level) return;
    redraw({showNumber("level-label", level)});
    m_rows.refreshItems();
}

void VipGiftTab::OBS_HaveBuyVipGift(bool isOk, const std::string& giftId, const std::string&) {
    const VipGiftConfigData* gift = gifts().getGiftConfigData(giftId);
    if (!isOk || !gift) return;
    m_rows.refreshItems();
    for (const std::string& reward : splitToStringVector(gift->Reward, ","))
        OverlapHint::showGetFormatRewards("", reward, 1);
}

}  // namespace Orvanta
