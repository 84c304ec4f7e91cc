#include "features/activities/tabs/offers/GiftConfirmWindow.h"

#include "core/widgets/ButtonBinding.h"
#include "engine/ui/ListView.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/RewardList.h"

namespace Orvanta {

bool GiftConfirmWindow::initGift(const std::string& layout, const std::vector<std::string>& contents,
                                 CoinType coin, const std::string& price, const std::function<void()>& buy) {
    ListView* list = nullptr;
    const bool isBuilt =
        initWithLayout(layout, {
                                   bind("content-listview", list),
                                   labelledButton("buy-bwl", "Buy", ButtonWithLabel::ColorType::gold,
                                                  [this, buy] { closeThen(*this, buy); }),
                                   showPrice("buy-bwl", "Buy", coin, price),
                                   onTap("close-btn", [this] { closeIfOnTop(); }),
                               });
    if (!isBuilt) return false;
    fillRewardList(*list, contents,
                   {.boxScale = 0.7f, .cellScale = 0.7f, .gap = 16, .hasTooltips = true, .offset = {8, -2}});
    list->setClippingEnabled(list->isTouchEnabled());
    return true;
}

}  // namespace Orvanta
