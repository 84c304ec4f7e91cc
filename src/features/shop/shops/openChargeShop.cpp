#include "features/shop/shops/openChargeShop.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "app/start/ModeFlags.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/windows/CommonAlerts.h"
#include "features/shop/shops/ShopLayer.h"
#include "record/StringDefine.h"

namespace Orvanta {

ShopLayer* openChargeShop(const std::string& source) {
    return showWindow(prepareChargeShop(source));
}

void changeToChargeShop(const std::string& source) {
    umengadapter::pushPage(StringDefine::COMMON_GOLDSHOP_UI);
    ShopLayer* shop = prepareChargeShop(source);
    ModuleUI::changeModuleUI(shop);
}

void leaveForChargeShop(ModuleUI& offer) {
    if (!offer.isOnTop()) return;
    offer.closeWindow();
    AudioManager::getInstance()->playSoundEffectOnce("gold_open", true);
    openChargeShop();
}

void openChargeShopFromPurse(const std::string& source) {
    if (isDisablePay) {
        showNotice(localized("id_temp_not_charge"));
        return;
    }
    umengadapter::logEvent("EnterGoldPay", "type1");
    umengadapter::pushPage(StringDefine::COMMON_GOLDSHOP_UI);
    ShopLayer* shop = prepareChargeShop(source);
    if (shop->isOnTop()) return;
    AudioManager::getInstance()->playSoundEffectOnce("gold_open", true);
    ModuleUI::addHidingPrevious(shop);
}

ShopLayer* prepareChargeShop(const std::string& source) {
    ShopLayer* shop = ShopLayer::getInstance();
    shop->showBuyInfo();
    if (!source.empty()) logEnterBuyGoldPage(source);
    return shop;
}

}  // namespace Orvanta
