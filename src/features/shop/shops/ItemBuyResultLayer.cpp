#include "features/shop/shops/ItemBuyResultLayer.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ItemBoxWithText.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

namespace {

void addLight(Node& place, int colorLevel) {
    Sprite* light = Sprite::create(createStringFromFormat("UI/Common/UI_FrameLight%d.png", colorLevel));
    if (!light) return;
    light->setScale(1.7f);
    light->runAction(actions::repeatForever(actions::rotateBy(0.5f, 90)));
    place.addChild(light, 0, "light");
}

}  // namespace

bool ItemBuyResultLayer::init(const ShopSellData& offer) {
    ItemBoxWithText* box = nullptr;
    Node* lightPlace = nullptr;
    OrvantaRichLabel* introduction = nullptr;
    if (!initWithLayout("UI/ShopUI/ShopResultLayer.csb", {bind("itemNode", box), bind("itemArmNode", lightPlace), bind("itemIntroNode/label", introduction)}))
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
