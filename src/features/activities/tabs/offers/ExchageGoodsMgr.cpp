#include "features/activities/tabs/offers/ExchageGoodsMgr.h"

#include "config/ConfigDataManager.h"
#include "features/items/ExtraItemMgr.h"
#include "record/GameRecord.h"

namespace Orvanta {

bool ExchageGoodsMgr::isIngredientsEnough(const std::vector<std::string>& ingredients) {
    return std::ranges::all_of(ingredients, [](const std::string& ingredient) {
        const RewardDataInfo goods = ConfigDataManager::getInstance()->getFormatRewardInfo(ingredient);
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
    if (item.ItemID.empty()) return;
    GameRecord& record = *GameRecord::getInstance();
    if (item.Type == ItemType::Material) record.addMaterials(itemId, -count);
    if (item.Type == ItemType::Fragment) record.addFragments(itemId, -count);
    if (item.Type == ItemType::Extra) ExtraItemMgr::getInstance()->reduce(itemId, count);
    if (item.Type == ItemType::TreasureBox) record.addTreasureBoxs(itemId, -count);
}

}  // namespace Orvanta
