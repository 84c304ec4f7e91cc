/*
 * Shows how much was charged and how much comes back, with the date, and offers a way to the
 * charge shop. All texts are filled once in init() from the record, so the controls are locals and
 * nothing is renewed while the window is open.
 */
#include "features/shop/offers/CashBackLayer.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "features/shop/shops/openChargeShop.h"
#include "record/GameRecord.h"

namespace Orvanta {

bool CashBackLayer::init() {
    setName("CopperPayTreeLayer");
    Label* title = nullptr;
    Label* date = nullptr;
    ButtonWithLabel* chargeBtn = nullptr;
    const bool isBuilt = initWithLayout("UI/ActivityUI/CashBackLayer.csb",
                                        {
                                            bind("titleLabel", title),
                                            bind("descLabel3", date),
                                            bind("chargeBtn", chargeBtn),
                                            onTap("closeButton", [this] { closeIfOnTop(); }),
                                            onTap("chargeBtn", [this] { leaveForChargeShop(*this); }),
                                        });
    // The three pointers are still null when the layout fails, so nothing below may run then.
    if (!isBuilt) return false;
    const GameRecord& record = *GameRecord::getInstance();
    title->setString(
        localized("id_cashBack_title_%d_%d", record.getCashBackChargeNum(), record.getCashBackReturnNum()));
    date->setString(localized("id_cashBack_desc3_%s", record.getCashBackTimeStr()));
    chargeBtn->setBtnLabelString(localized("id_go_charge"));
    chargeBtn->setColorType(ButtonWithLabel::ColorType::gold);
    return true;
}

}  // namespace Orvanta
