#include "features/shop/offers/welfare/SuperVipLayer.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/widgets/ButtonWithLabel.h"
#include "features/shop/shops/openChargeShop.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

bool hasChargedEnough() {
    const GameRecord& record = *GameRecord::getInstance();
    return record.getChargeDayPrice() > getWholeParam("svip_qq_needDayCharge", 648) ||
           record.getChargeTotalPrice() > getWholeParam("svip_qq_needTotalCharge", 1500);
}

}  // namespace

bool SuperVipLayer::init() {
    Node* information = nullptr;
    ButtonWithLabel* chargeBtn = nullptr;
    const bool isBuilt = initWithLayout("UI/Common/SuperVipNode.csb",
                                        {
                                            bind("superInfoNode", information),
                                            bind("chargeBtn", chargeBtn),
                                            onClick("closeBtn", [this] { closeIfOnTop(); }),
                                            onTap("chargeBtn", [this] { leaveForChargeShop(*this); }),
                                        });
    if (!isBuilt) return false;
    m_rootNode->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    chargeBtn->setBtnLabelString(localized("id_go_charge"));
    chargeBtn->setColorType(ButtonWithLabel::ColorType::gold);
    information->setVisible(hasChargedEnough());
    chargeBtn->setVisible(!information->isVisible());
    return true;
}

}  // namespace Orvanta
