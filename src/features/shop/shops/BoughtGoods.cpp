#include "features/shop/shops/BoughtGoods.h"

#include "config/records/ItemRecords.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/CoinIcon.h"
#include "core/widgets/PriceTag.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"

namespace Orvanta {

namespace {

bool collect(RecordHelper& gains, const ItemDataInfo& item, int count) {
    static const std::map<ItemType, int (RecordHelper::*)(const std::string&, int)> kCounted{
        {ItemType::Consumables, &RecordHelper::createItem},
        {ItemType::Material, &RecordHelper::createMaterial},
        {ItemType::Fragment, &RecordHelper::createFragment},
        {ItemType::PetGem, &RecordHelper::createPetGem},
        {ItemType::Extra, &RecordHelper::createExtraItem}};
    if (item.Type == ItemType::Equip) return gains.createEquip(item.ItemID);
    const auto create = kCounted.find(item.Type);
    if (create == kCounted.end()) return false;
    (gains.*create->second)(item.ItemID, count);
    return true;
}

void playOver(Node& place, Node* effect, Action* movement, float seconds) {
    effect->setPosition(place.getPosition());
    place.getParent()->addChild(effect);
    setAllCOE(effect);
    effect->runAction(movement);
    effect->runAction(actions::sequence({actions::fadeOut(seconds), actions::removeSelf()}));
}

}  // namespace

bool addBoughtGoods(const ItemDataInfo& item, int count) {
    const bool isAdded = collect(*RecordHelper::getInstance(), item, count);
    if (isAdded) RecordHelper::getInstance()->syncWithGameRecord();
    RecordHelper::deleteInstance();
    GameRecord::getInstance()->save();
    return isAdded;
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
