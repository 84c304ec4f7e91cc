#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/records/ItemRecords.h"

namespace Orvanta {

// Every item, and the records of its kind. The first record of an id stays; nothing is ever removed, so
// pointers to the records stay valid.
class ItemTables {
public:
    void loadItemInfoMap();
    void addItemData(const std::string& id, const ItemDataInfo& info);
    // The online configuration's record wins, but for what the item combines from.
    void setNwItemDataInfo(const ItemDataInfo& info);
    // Never null: an unknown id gets a placeholder that shows it.
    ItemDataInfo* getItemDataByName(const std::string& id);
    // Notes an unknown id in the configuration check log.
    void checkIdIsInItemMap(const std::string& id);

    // The record of the item's kind, whatever it is; never null.
    ItemDataInfoBase* getPackDataItemByName(const std::string& id);

    MaterialDataInfo* getMaterialInfoByName(const std::string& id);
    std::map<std::string, MaterialDataInfo>& getMaterialInfoMap() { return m_materialInfoMap; }

    void loadConsumablesInfo();
    ConsumablesDataInfo* getConsumablesInfoByName(const std::string& id);
    void setNwConsumablesInfoBuffIds(const std::string& id, const std::vector<int>& buffIds);

    void loadFragmentInfo();
    FragmentDataInfo* getFragmentInfoByName(const std::string& id);
    void addFragmentInfo(const std::string& id, const FragmentDataInfo& info);
    // Fragments still needed for the entity, or for the next star of the owned one.
    int getFragmentLeftCompletedNum(const std::string& fragmentId, bool& forStar);
    int getEntUpgradeStarLevelFragmentCountByLevel(int starLevel);

    void addTreasureBoxInfo(const std::string& id, const ItemDataInfoBase& info);
    ItemDataInfoBase* getTreasureBoxInfoByName(const std::string& id);

    // Cards have no file.
    void loadCardInfo() {}
    CardDataInfo* getCardInfoByName(const std::string& id);

    // The game looks items up more than anything else.
    std::unordered_map<std::string, ItemDataInfo> m_itemInfoMap;

private:
    std::unordered_map<std::string, ItemDataInfo> m_placeholderMap;
    std::map<std::string, MaterialDataInfo> m_materialInfoMap;
    std::map<std::string, ConsumablesDataInfo> m_consumablesInfoMap;
    std::map<std::string, FragmentDataInfo> m_fragmentInfoMap;
    std::map<std::string, CardDataInfo> m_cardInfoMap;
    std::map<std::string, ItemDataInfoBase> m_treasureBoxInfoMap;
};

// What a fragment of this type word completes; a material for an unknown word.
ItemType getFragmentItemTypeByString(const std::string& word);

}  // namespace Orvanta
