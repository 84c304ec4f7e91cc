#include "features/shop/offers/notices/NoCoinSkipLayer.h"

#include "features/shop/shops/ShopLayer.h"
#include "features/shop/shops/openChargeShop.h"
#include "stages/chapters/StageChoose.h"

namespace Orvanta {

namespace {

void showShop() {
    ShopLayer* shop = prepareChargeShop("NoCoinSkipLayer");
    ModuleUI::addWithoutMask(shop);
}

}  // namespace

bool NoCoinSkipLayer::init() {
    return initNotice(
        "UI/Common/CoinSkipLayer.csb",
        {
            onTap("skipBuyBtn", [this] { closeThen(showShop); }),
            onTap("skipStoryBtn", [this] { closeThen([] { StageChoose::jumpToThisScene(-1); }); }),
            onTap("skipCoinStageBtn", [this] { closeIfOnTop(); }),
        });
}

}  // namespace Orvanta
