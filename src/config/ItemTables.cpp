/*
 * Keeps the item records by id and derives from them the smaller records for materials and
 * treasure boxes. Each derived record points back to its item through getItemDataByName, which
 * answers an unknown id with a placeholder instead of null.
 */
#include "config/ItemTables.h"

#include "config/TableFiles.h"

namespace Orvanta {

void ItemTables::loadItemInfoMap() {
    NOT_BUILT("ItemTables::loadItemInfoMap");
}

void ItemTables::addItemData(const std::string& id, const ItemDataInfo& info) {
    // The item goes in before the lookup below, or itemData would point to a placeholder. A second
    // item with the same id doesn't replace the first.
    m_itemInfoMap.emplace(id, info);
    ItemDataInfoBase kind;
    kind.itemData = getItemDataByName(id);
    kind.id = id;
    if (info.Type == ItemType::Material) m_materialInfoMap.emplace(id, MaterialDataInfo{kind});
    if (info.Type == ItemType::TreasureBox) m_treasureBoxInfoMap.emplace(id, kind);
}

ItemDataInfo* ItemTables::getItemDataByName(const std::string& id) {
    if (ItemDataInfo* item = findRecord(m_itemInfoMap, id)) return item;
    // Placeholders have a map of their own, so walking m_itemInfoMap never meets them. An unknown
    // id gets one on its first lookup and the same one afterwards: "x9" is named "ERROR_ITEM: x9
    // ".
    const auto [entry, isNew] = m_placeholderMap.try_emplace(id);
    ItemDataInfo& item = entry->second;
    if (isNew) {
        item.ItemName = item.description = "ERROR_ITEM: " + id + " ";
        item.SrcName = "UI/Common/Chacha.png";
        item.PriceType = -1;
        item.Type = ItemType::Material;
    }
    return &item;
}

void ItemTables::loadConsumablesInfo() {
    NOT_BUILT("ItemTables::loadConsumablesInfo");
}

void ItemTables::loadFragmentInfo() {
    NOT_BUILT("ItemTables::loadFragmentInfo");
}

}  // namespace Orvanta
