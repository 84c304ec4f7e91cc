#include "features/shop/shops/openChargeShop.h"

#include "app/platform/analytics/PageEvents.h"
#include "core/audio/AudioManager.h"
#include "features/shop/shops/ShopLayer.h"

namespace Orvanta {

ShopLayer* openChargeShop(const std::string& source) {
    return showWindow(prepareChargeShop(source));
}

void leaveForChargeShop() {
    ModuleUI::popWindow();
    AudioManager::getInstance()->playSoundEffectOnce("gold_open", true);
    openChargeShop();
}

ShopLayer* prepareChargeShop(const std::string& source) {
    ShopLayer* shop = ShopLayer::getInstance();
    shop->showBuyInfo();
    if (!source.empty()) logEnterBuyGoldPage(source);
    return shop;
}

}  // namespace Orvanta
