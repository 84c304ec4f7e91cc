#include "features/activities/tabs/offers/GiftCard.h"

#include "config/LocaleManager.h"
#include "core/layout/NodeHelpers.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Widget.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/StepList.h"

namespace Orvanta {
namespace {

// Some layouts have the coin in the button's picture.
ChildBinding showCoin(CoinType coin) {
    return [coin](const ChildBinder& children) {
        if (auto* sprite = children.optional<Sprite*>("buy-btn/coin-sprite"))
            sprite->setPicture(getCoinIconPath(coin));
    };
}

}  // namespace

Widget* GiftCard::create(const std::string& layout, const Offer& offer) {
    Sprite* icon = nullptr;
    Widget* card = StepList::loadRow(layout, {
                                                 bind("icon-sprite", icon),
                                                 showText("buy-btn/cost-label", offer.price),
                                                 showCoin(offer.coin),
                                                 onTap("buy-btn", offer.onChosen),
                                                 onTap("gift-btn", offer.onChosen),
                                             });
    if (icon && !offer.picture.empty() && icon->setPicture(offer.picture))
        scaleToFit(icon, icon->getContentSize(), {offer.pictureSize, offer.pictureSize});
    return card;
}

void GiftCard::showBought(Widget& card, int bought, int limit) {
    const bool isSoldOut = bought >= limit;
    bindChildren(&card, {
                            showText("limit-richlabel", localized("id_vg_tl_%d_%d", bought, limit)),
                            touchableIf("buy-btn", !isSoldOut),
                            touchableIf("gift-btn", !isSoldOut),
                            showIf("mask-sprite", isSoldOut),
                            showIf("soldout-sprite", isSoldOut),
                        });
    setNodeGray(ChildBinder(&card).g<Node*>("buy-btn"), isSoldOut);
}

}  // namespace Orvanta
