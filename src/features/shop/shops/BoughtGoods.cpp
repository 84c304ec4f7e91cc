#include "features/shop/shops/BoughtGoods.h"

#include "config/ConfigDataManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/CoinIcon.h"
#include "core/widgets/PriceTag.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "record/GameRecord.h"
#include "record/addGain.h"

namespace Orvanta {

namespace {

void playOver(Node& place, Node* effect, Action* movement, float seconds) {
    effect->setPosition(place.getPosition());
    place.getParent()->addChild(effect);
    setAllCOE(effect);
    effect->runAction(movement);
    effect->runAction(actions::sequence({actions::fadeOut(seconds), actions::removeSelf()}));
}

}  // namespace

void addBoughtGoods(const ShopSellData& offer) {
    addGain(ConfigDataManager::getInstance()->getItemDataByName(offer.ItemId)->Type, offer.ItemId, offer.Num);
    GameRecord::getInstance()->save();
}

void showBoughtIcon(Node& box, const std::string& icon) {
    if (Sprite* copy = Sprite::create(icon)) playOver(box, copy, actions::scaleTo(0.3f, 1.5f), 0.3f);
}

void showPaidPrice(Node& button, int price, CoinType coin) {
    PriceTag* cost = PriceTag::create(getCoinIconPath(coin), 22);
    cost->setPrice("-" + std::to_string(price));
    cost->getLabel()->setTextColor({255, 0, 0});
    playOver(button, cost, actions::moveBy(0.5f, {0, 20}), 0.5f);
}

}  // namespace Orvanta
