#include "features/shop/offers/welfare/FulikaLayer.h"

#include "config/LocaleManager.h"
#include "core/base/SecondsOfDay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/shop/shops/openChargeShop.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "player/notices/RecordViews.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/types/getFulikaStatus.h"
#include "server/functions/WebServersOffers.h"

namespace Orvanta {

namespace {

const FollowsRecord<FulikaLayer> kFollows;

enum BuyStatus { kNotBought = 0, kJustBought = 1, kActive = 2 };

constexpr const char* kTitles[] = {"UI/ActivityUI2/Title_Weekcard.png", "UI/ActivityUI2/Title_Monthcard.png",
                                   "UI/ActivityUI2/Title_Lifrcard.png"};
constexpr int kSlots = std::size(kTitles);
constexpr int kLimitedType = 3;

std::string getSlotName(int slot) {
    return "infoNode" + std::to_string(slot);
}

void showButton(ButtonWithLabel& button, const FulikaData& card) {
    const bool isTaken = getFulikaStatus(card) == kActive && secondsUntil(card.next_reward_time) > 0;
    button.setBtnLabelString(localized(getFulikaStatus(card) == kNotBought ? "buy"
                                       : isTaken                           ? "getAlready"
                                                                           : "get"));
    button.setColorType(isTaken ? ButtonWithLabel::ColorType::gray : ButtonWithLabel::ColorType::red);
    button.setTouchEnabled(!isTaken);
}

std::string getDaysLeft(const FulikaData& card) {
    if (getFulikaStatus(card) != kActive || card.end_time < 0) return "";
    return localized("id_leftDay_%d", secondsUntil(card.end_time) / kSecondsOfDay);
}

}  // namespace

bool FulikaLayer::init() {
    if (!initWithLayout("UI/ActivityUI2/FulikaLayer.csb",
                        {showText("descLabel", localized("id_fulika_desc")),
                         onClick("closeButton", [this] { closeIfOnTop(); })}))
        return false;
    _initInfo();
    return true;
}

void FulikaLayer::_initInfo() {
    for (int slot = 1; slot <= kSlots; ++slot)
        ChildBinder(m_rootNode).g<Node*>(getSlotName(slot))->setVisible(false);
    int slot = 0;
    for (const auto& [key, card] : GameRecord::getInstance()->m_fulikaDataMap) {
        // The shop's passes are in the same list, and give nothing here.
        const bool isWelfare = !card.buy_reward.empty() || !card.day_reward.empty();
        if (isWelfare && ++slot <= kSlots) _refreshInfoNodeByData(slot, card);
    }
}

void FulikaLayer::_refreshInfoNodeByData(int slot, const FulikaData& card) {
    Node& node = *ChildBinder(m_rootNode).g<Node*>(getSlotName(slot));
    const ChildBinder children(&node);
    node.setVisible(true);
    children.g<Sprite*>("Title_spr")->setPicture(kTitles[slot - 1]);
    children.g<Label*>("Label1")->setString(
        getFulikaStatus(card) == kJustBought ? localized("id_Already_buy") : localized("$%d", card.price));
    children.g<Label*>("Label2")->setString(card.type == kLimitedType ? localized("id_limit_buy") : "");
    children.g<Node*>("buyNode")->setVisible(getFulikaStatus(card) != kActive);
    children.g<Node*>("dayNode")->setPositionY(getFulikaStatus(card) == kActive ? -130 : -175);
    richLabelIn(&node, "dayNode")->setString(getDaysLeft(card));
    showRewards(*children.g<ListView*>("buyNode/ListView1"), card.buy_reward);
    showRewards(*children.g<ListView*>("dayNode/ListView2"), card.day_reward);
    showButton(*children.g<ButtonWithLabel*>("getBtn"), card);
    onTap("getBtn", [this, slot, type = card.type] { buyOrClaim(slot, type); })(children);
}

void FulikaLayer::showRewards(ListView& list, const std::string& rewards) {
    fillRewardList(list, splitToStringVector(rewards, ","),
                   {.boxScale = 0.5f,
                    .cellScale = 0.5f,
                    .gap = 8,
                    .hasTooltips = true,
                    .hasNames = false,
                    .offset = {4, 0}});
    list.setPositionX(-list.getContentSize().width / 2);
}

void FulikaLayer::buyOrClaim(int slot, int type) {
    const FulikaData* card = GameRecord::getInstance()->getFulikaDataByType(type);
    if (!card || !isOnTop()) return;
    if (getFulikaStatus(*card) == kNotBought) {
        closeWindow();
        openChargeShop("FirstChargeNoticeLayer");
    } else if (secondsUntil(card->next_reward_time) <= 0) {
        WebServersOffers::getFulikaReward(
            getFulikaStatus(*card) == kJustBought, type,
            [this, held = RefPtr<Node>(this), slot, type](bool, const std::vector<std::string>& rewards) {
                if (const FulikaData* claimed = GameRecord::getInstance()->getFulikaDataByType(type))
                    _refreshInfoNodeByData(slot, *claimed);
                grantRewards(rewards);
            });
    }
}

}  // namespace Orvanta
