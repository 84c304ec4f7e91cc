#include "features/shop/shops/ItemBuyResultLayer.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/widgets/TurningLight.h"
#include "engine/render/Sprite.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

namespace {

void addLight(Node& place, int colorLevel) {
    if (Node* light = createTurningLight(getFrameLightFile(colorLevel), kLivelyLight))
        place.addChild(light, 0, "light");
}

}  // namespace

bool ItemBuyResultLayer::init(const ShopSellData& offer) {
    ItemBoxWithText* box = nullptr;
    Node* lightPlace = nullptr;
    OrvantaRichLabel* introduction = nullptr;
    if (!initWithLayout("UI/ShopUI/ShopResultLayer.csb",
                        {bind("itemNode", box), bind("itemArmNode", lightPlace),
                         bindIn("itemIntroNode", introduction, {.fontSize = 30, .maxWidth = 500})}))
        return false;
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(offer.ItemId);
    box->setIconWithFile(item.SrcName);
    box->setItemName(localized(item.ItemName));
    box->setColorLevelByRarity(item.Rarity);
    box->setTouchEnabled(false);
    if (box->getColorLevel() != 1) addLight(*lightPlace, box->getColorLevel());
    introduction->setString(localized(item.Introduction));
    swallowAllTouchEvent([this] { closeIfOnTop(); });
    return true;
}

}  // namespace Orvanta
