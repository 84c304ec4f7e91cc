/*
 * Keeps the counts of extra items by id in one map shared by the whole program. loadRecord
 * replaces the map, while addExtraItem and reduce change single counts. Rewards can also serve as
 * a price: canExchange tests it and reduce takes it. reduce doesn't test by itself and stops at 0,
 * so canExchange has to be asked first.
 */
#include "features/items/ExtraItemMgr.h"

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "record/StringDefine.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

ExtraItemMgr* ExtraItemMgr::getInstance() {
    static ExtraItemMgr instance;
    return &instance;
}

std::map<std::string, int> ExtraItemMgr::readCounts(const JsonValue& source) {
    std::map<std::string, int> counts;
    const JsonValue* table = JsonReader::find(source, StringDefine::RC_OWN_EXTRA_ITEM_MAP);
    // A missing table gives an empty map, so loading such a record clears all counts.
    if (!table || !table->IsObject()) return counts;
    for (const auto& member : table->GetObject()) {
        const char* id = member.name.GetString();
        // A boolean counts as 0 without being read as a number.
        counts[id] = member.value.IsBool() ? 0 : JsonReader::getInt(*table, id, 0);
    }
    return counts;
}

void ExtraItemMgr::loadRecord(const JsonValue& record) {
    m_counts = readCounts(record);
}

int ExtraItemMgr::addExtraItem(const std::string& itemId, int count) {
    // An unknown item is entered with 0 first. The count may be negative: 3 owned and -5 added
    // leaves 0.
    int& owned = m_counts[itemId];
    owned = std::max(clampedSum(owned, count), 0);
    return owned;
}

int ExtraItemMgr::getExtraItemCount(const std::string& itemId) const {
    const auto found = m_counts.find(itemId);
    return found == m_counts.end() ? 0 : found->second;
}

const ItemDataInfo* ExtraItemMgr::getExtraItemInfo(const std::string& itemId) const {
    return findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, itemId);
}

bool ExtraItemMgr::canExchange(const std::vector<std::string>& rewards) const {
    return std::ranges::all_of(rewards, [this](const std::string& text) {
        const RewardDataInfo price = ConfigDataManager::getInstance()->getFormatRewardInfo(text);
        return getExtraItemCount(price.ItemId) >= price.RewardNum;
    });
}

void ExtraItemMgr::reduce(const std::string& itemId, int count) {
    // The check keeps an item that was never owned from being entered with a count of 0.
    if (m_counts.contains(itemId)) addExtraItem(itemId, clampedProduct(count, -1));
}

void ExtraItemMgr::reduce(const std::vector<std::string>& rewards) {
    for (const std::string& text : rewards) {
        const RewardDataInfo price = ConfigDataManager::getInstance()->getFormatRewardInfo(text);
        reduce(price.ItemId, price.RewardNum);
    }
}

ItemDataInfoBase* ExtraItemMgr::getExtraDataInfo(const std::string& itemId) {
    // A std::map doesn't move its entries, so pointers given out earlier stay valid as more items
    // are added.
    ItemDataInfoBase& view = m_itemViews[itemId];
    view.id = itemId;
    view.itemData = ConfigDataManager::getInstance()->getItemDataByName(itemId);
    return &view;
}

}  // namespace Orvanta
