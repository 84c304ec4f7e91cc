#include "features/shop/offers/notices/MtNotEnoughNoticeLayer.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "modes/pve/PveMainScene.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

bool admits(FuncUIType function, const char* refusal) {
    const bool isOpen = GameRecord::getInstance()->getFuncIsUnlock(function);
    if (!isOpen) showNotice(localized(refusal));
    return isOpen;
}

void goToTower(const std::string& origin) {
    if (!admits(FuncUIType::Tower, "id_tower_is_locked")) return;
    PveMainScene::jumpToThisScene(PVE_TOWER_TAG);
    logEnterTowerPage(origin);
}

void goToShop() {
    if (admits(FuncUIType::RandomShop, "id_shop_is_locked"))
        showWindow(RandomShopLayer::getInstance(RandomShopType::Town));
}

}  // namespace

bool MtNotEnoughNoticeLayer::init(const std::string& origin) {
    const auto skipToTower = [this, origin] { closeThen([origin] { goToTower(origin); }); };
    return initNotice("UI/FuncMenuLayerRes/ForgeUI/mtNotEnoughLayer.csb",
                      {
                          onTap("skipTiantiBtn", skipToTower),
                          onTap("skipShopBtn", [this] { closeThen(goToShop); }),
                      });
}

}  // namespace Orvanta
