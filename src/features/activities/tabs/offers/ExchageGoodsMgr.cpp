/*
 * Tests whether the player owns the goods an exchange takes, and removes them from the player's
 * stores. Written entries are first parsed into an item id and a number. The test needs a single
 * count lookup, while removal has to pick the store by item type. Removal does not look at the
 * stock, so isIngredientsEnough has to be asked first.
 */
#include "features/activities/tabs/offers/ExchageGoodsMgr.h"

#include "config/ConfigDataManager.h"
#include "features/items/ExtraItemMgr.h"
#include "record/GameRecord.h"

namespace Orvanta {

bool ExchageGoodsMgr::isIngredientsEnough(const std::vector<std::string>& ingredients) {
    return std::ranges::all_of(ingredients, [](const std::string& ingredient) {
        const RewardDataInfo goods = ConfigDataManager::getInstance()->getFormatRewardInfo(ingredient);
        // An entry that names no item counts as met, and so does an empty list.
        return goods.ItemId.empty() || isIngredientEnough(goods.ItemId, goods.RewardNum);
    });
}

bool ExchageGoodsMgr::isIngredientEnough(const std::string& itemId, int count) {
    return GameRecord::getInstance()->getItemInfoItemCount(itemId) >= count;
}

void ExchageGoodsMgr::reduceIngredients(const std::vector<std::string>& ingredients) {
    for (const std::string& ingredient : ingredients) {
        const RewardDataInfo goods = ConfigDataManager::getInstance()->getFormatRewardInfo(ingredient);
        reduceIngredient(goods.ItemId, goods.RewardNum);
    }
}

void ExchageGoodsMgr::reduceIngredient(const std::string& itemId, int count) {
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(itemId);
    // Without an id there is no item whose type could choose a store.
    if (item.ItemID.empty()) return;
    GameRecord& record = *GameRecord::getInstance();
    switch (item.Type) {
        case ItemType::Consumables:
        case ItemType::BuffItem:
            return record.addItems(itemId, -count);
        case ItemType::Material:
            return record.addMaterials(itemId, -count);
        case ItemType::Fragment:
            return record.addFragments(itemId, -count);
        case ItemType::PetGem:
            return record.addPetGems(itemId, -count);
        // This store takes the amount to remove as a positive number, the others a negative one to
        // add.
        case ItemType::Extra:
            return ExtraItemMgr::getInstance()->reduce(itemId, count);
        case ItemType::TreasureBox:
            return record.addTreasureBoxs(itemId, -count);
        // Types without a counted store here are left as they are.
        default:
            return;
    }
}

}  // namespace Orvanta
