#include "features/activities/tabs/gifts/CopperExpGetBackActivityTab.h"

#include "config/LocaleManager.h"
#include "config/tables/ShopTables.h"
#include "core/widgets/ButtonBinding.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/RewardNotices.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersRewards.h"

namespace Orvanta {

struct GetBackOffer {
    // Begins the names of its label and its button.
    std::string name;
    const char* kind;
    const char* itemId;
    int GameRecord::*amount;
    // Only a doubled one has a price.
    int GameRecord::*cost = nullptr;
};

namespace {

const GetBackOffer kOffers[] = {
    {"copper", "copper", "Copper_Coin", &GameRecord::m_OfflineCopperNum},
    {"doubleCopper", "copper", "Copper_Coin", &GameRecord::m_OfflineDoubleCopperNum,
     &GameRecord::m_OfflineGetDoubleCopperCost},
    {"exp", "exp", "Team_Exp", &GameRecord::m_OfflineExpNum},
    {"doubleExp", "exp", "Team_Exp", &GameRecord::m_OfflineDoubleExpNum,
     &GameRecord::m_OfflineGetDoubleExpCost},
};

}  // namespace

bool CopperExpGetBackActivityTab::init(const ActivityInfo* activity) {
    const GameRecord& record = *GameRecord::getInstance();
    const VipInfo* vip = record.getCurVipInfo();
    std::vector children{
        showText("vipLabel", localized("id_vipInfo_getBack_%d_%d", record.getVipLev(),
                                       Value((vip ? vip->offlineRewardRate : 1) * 100).asInt()))};
    for (const GetBackOffer& offer : kOffers) {
        const int cost = offer.cost ? record.*offer.cost : 0;
        children.push_back(labelledButton(offer.name + "Btn", "id_free_getBack",
                                          ButtonWithLabel::ColorType::gold,
                                          [this, &offer, cost] { getBack(offer, cost); }));
        if (offer.cost)
            children.push_back(showGoldPrice(offer.name + "Btn", "id_getBack", std::to_string(cost)));
    }
    if (!initWithLayout(activity, "UI/ActivityUI/ActOfflineNode.csb", children)) return false;
    showAmounts();
    return true;
}

void CopperExpGetBackActivityTab::showAmounts() {
    for (const GetBackOffer& offer : kOffers) {
        const int amount = GameRecord::getInstance()->*offer.amount;
        ChildBinder(m_rootNode).g<ButtonWithLabel*>(offer.name + "Btn")->setAvailable(amount != 0);
        redraw({showNumber(offer.name + "Label", amount)});
    }
}

void CopperExpGetBackActivityTab::getBack(const GetBackOffer& offer, int cost) {
    if (!hasGoldOrAlerts(cost)) return;
    const std::string reward =
        formatChecked("%s:%d", {offer.itemId, GameRecord::getInstance()->*offer.amount});
    const auto show = [tab = RefPtr(this), reward](bool isOk) {
        if (!isOk) return;
        tab->showAmounts();
        showRewards({reward});
    };
    WebServersRewards::getOfflineReward(offer.kind, offer.cost, afterPaying(cost, CoinType::Gold, show));
}

}  // namespace Orvanta
