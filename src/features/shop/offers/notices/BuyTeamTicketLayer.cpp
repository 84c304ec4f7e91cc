#include "features/shop/offers/notices/BuyTeamTicketLayer.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "features/shop/shops/BoughtGoods.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersActivities.h"

namespace Orvanta {

namespace {

constexpr char kTicket[] = "ChallengeTicket";

int getPrice() {
    return getWholeParam("challengeTicketPrice", 1);
}

}  // namespace

bool BuyTeamTicketLayer::init() {
    const bool isBuilt =
        initWithLayout("UI/Common/buyTeamTicketLayer.csb", {
                                                               bind("ownLabel", m_ownLabel),
                                                               bind("itemBox", m_box),
                                                               bind("buyBtn", m_buyBtn),
                                                               onTap("closeBtn", [this] { closeIfOnTop(); }),
                                                               onTap("buyBtn", [this] { buy(); }),
                                                           });
    if (!isBuilt) return false;
    showItemInBox(*m_box, kTicket, 1);
    m_box->setNameLabelToRight();
    showHolding();
    m_buyBtn->setImageAndCast(localized("Buy"), CoinType::Gold, std::to_string(getPrice()));
    m_buyBtn->setColorType(ButtonWithLabel::ColorType::gold);
    return true;
}

void BuyTeamTicketLayer::showHolding() {
    m_ownLabel->setString(localized("id_own_%d", GameRecord::getInstance()->getItemInfoItemCount(kTicket)));
}

void BuyTeamTicketLayer::buy() {
    // Also without the gold the server is asked: its answer decides.
    WebServersActivities::buyTeamTicket(
        [this, held = RefPtr<Node>(this), price = DeedPrice(getPrice(), CoinType::Gold)](bool isOk) {
            if (!isOk) return;
            price.take();
            showHolding();
            showBoughtIcon(*m_box, ConfigDataManager::getInstance()->getItemDataByName(kTicket)->SrcName);
            showPaidPrice(*m_buyBtn, getPrice(), CoinType::Gold);
            OverlapHint::showGetItem("", kTicket, 1);
            if (onBought) onBought();
        });
}

}  // namespace Orvanta
