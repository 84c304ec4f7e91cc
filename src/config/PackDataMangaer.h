#pragma once

#include <string>
#include <vector>

#include "config/records/ItemRecords.h"
#include "core/base/Singleton.h"

namespace Orvanta {

struct CellConfigInfo;

// An icon in the bag with its count.
struct CellItemDataInfo {
    CellConfigInfo* cellConfig = nullptr;
    // -1 for everything but equipment.
    int equipInstanceId = -1;
    int count = 0;
    ItemDataInfoBase* kindData = nullptr;
    // Used only without a record of its kind.
    ItemDataInfo* itemData = nullptr;

    ItemDataInfo* getItemData() const { return kindData ? kindData->itemData : itemData; }
};

enum class PackDataSortType : int { None = 0, Price = 1, Rarity = 2, RubbishFirst = 3 };

// The window that a shared list stands in.
enum class UITypeName : int {
    None = -1,
    Forge = 2,
    Character = 4,
    Policy = 5,
    StudyRoom = 6,
    Pvp = 7,
    PetGemFitting = 8,
    Tower = 9,
    SkillUpgrade = 10,
    PveDuel = 11,
    EquipFunc = 12,
    // A picker that marks the main team.
    CurrentTeam = 13,
    GoldMine = 14,
};

// The player's items as the bag shows them: a list of cells for each kind.
class PackDataMangaer : public Singleton<PackDataMangaer> {
public:
    PackDataMangaer();
    ~PackDataMangaer() override;

    // Rebuilds the lists of a type from the player's record.
    void refreshCellData(ItemType type, UITypeName window);
    // The equipment that this character or nobody wears.
    void refreshEquipDataExceptEquiped(int characterInstanceId);
    // Appends the cells that pass the filter, then sorts the whole list.
    void getPackDataMapByType(ItemType type, std::vector<CellItemDataInfo>& cells, PackDataSortType sortType,
                              const std::string& filter);

private:
    // What a tab of the bag shows.
    std::vector<const std::vector<CellItemDataInfo>*> listsOf(ItemType type) const;

    std::vector<CellItemDataInfo> m_equips;
    std::vector<CellItemDataInfo> m_consumables;
    std::vector<CellItemDataInfo> m_materials;
    std::vector<CellItemDataInfo> m_fragments;
    std::vector<CellItemDataInfo> m_petGems;
    std::vector<CellItemDataInfo> m_extraItems;
    std::vector<CellItemDataInfo> m_treasureBoxes;
};

}  // namespace Orvanta
