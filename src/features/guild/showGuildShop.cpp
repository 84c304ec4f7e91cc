#include "features/guild/showGuildShop.h"

#include "app/platform/analytics/PageEvents.h"
#include "features/guild/GuildLooks.h"
#include "features/shop/shops/RandomShopLayer.h"

namespace Orvanta {

void showGuildShop() {
    RandomShopLayer* shop = RandomShopLayer::getInstance(RandomShopType::Guild);
    if (!shop) return;
    ModuleUI::addWithoutMask(shop);
    logEnterRandomShopPage("guildShop", "GuildScene");
}

}  // namespace Orvanta
