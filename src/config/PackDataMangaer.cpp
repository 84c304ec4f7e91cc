/*
 * Builds the bag's cells from the player's record and hands out filtered, sorted copies of them.
 * The refresh methods fill one cached list for each kind, and getPackDataMapByType reads these
 * lists, so a refresh must come first and again after the record changes. Cells hold plain
 * pointers to configuration records and don't own them. Pet food is the exception: it has no
 * cached list and is made anew at each request for the mixed tab.
 */
#include "config/PackDataMangaer.h"

#include <cstdlib>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/reading/TableFiles.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "features/companions/pets/PetRules.h"
#include "features/items/ExtraItemMgr.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

using Cells = std::vector<CellItemDataInfo>;
using Counts = std::map<std::string, int>;

enum class Icon { full, small };

// The small icon has its place under another picture name, which is derived from the item's own.
CellConfigInfo* placeOf(const ItemDataInfo& item, Icon icon) {
    return ConfigDataManager::getInstance()->getCellConfigInfo(
        icon == Icon::small ? avatar2AvatarSmall(item.SrcName) : item.SrcName);
}

// A cell for each owned item whose record `findKind` finds.
template <class FindKind>
Cells cellsOf(const Counts& counts, Icon icon, FindKind findKind) {
    Cells cells;
    for (const auto& [id, count] : counts) {
        // An id may stay in the record with a count of 0; it gets no cell.
        if (count <= 0) continue;
        if (ItemDataInfoBase* kind = findKind(id))
            cells.push_back({placeOf(*kind->itemData, icon), -1, count, kind, nullptr});
    }
    return cells;
}

Cells consumableCells() {
    return cellsOf(GameRecord::getInstance()->firstAttr_ownItemMap, Icon::full, [](const std::string& id) {
        ConsumablesDataInfo* info = ConfigDataManager::getInstance()->getConsumablesInfoByName(id);
        // Consumables of the subtype "TL" are treated like unknown ones, so they never reach the
        // bag's list.
        return info && info->itemData->SubType != "TL" ? info : nullptr;
    });
}

Cells materialCells() {
    return cellsOf(
        GameRecord::getInstance()->firstAttr_ownMaterialMap, Icon::full,
        [](const std::string& id) { return ConfigDataManager::getInstance()->getMaterialInfoByName(id); });
}

// A fragment without a record of its own still shows its item.
Cells fragmentCells() {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    Cells cells;
    for (const auto& [id, count] : GameRecord::getInstance()->firstAttr_ownFragmentMap) {
        if (count <= 0) continue;
        FragmentDataInfo* info = config.getFragmentInfoByName(id);
        ItemDataInfo* item = info ? info->itemData : config.getItemDataByName(id);
        // Exactly one of the last two members is set, and getItemData() picks the one that is
        // there. That is why this list isn't built by cellsOf, which drops ids without a record of
        // their kind.
        cells.push_back({placeOf(*item, Icon::small), -1, count, info, info ? nullptr : item});
    }
    return cells;
}

Cells extraItemCells() {
    ExtraItemMgr& extraItems = *ExtraItemMgr::getInstance();
    return cellsOf(extraItems.getCounts(), Icon::small,
                   [&](const std::string& id) { return extraItems.getExtraDataInfo(id); });
}

Cells treasureBoxCells() {
    return cellsOf(GameRecord::getInstance()->m_ownTreasureBoxMap, Icon::small, [](const std::string& id) {
        return ConfigDataManager::getInstance()->getTreasureBoxInfoByName(id);
    });
}

// The pets' food is a number of the record, and has one item to show it.
Cells petFoodCells() {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const auto food = std::ranges::find_if(
        config.m_itemInfoMap, [](const auto& entry) { return entry.second.Type == ItemType::PetExp; });
    // Without an item of this type in the tables there is nothing to show the number with.
    if (food == config.m_itemInfoMap.end()) return {};
    // The number is wrapped as a map with one entry, so that cellsOf applies its usual rules: with
    // no food left there is no cell.
    return cellsOf({{food->first, GameRecord::getInstance()->getOwnPetExp()}}, Icon::full,
                   [&](const std::string& id) { return config.getPackDataItemByName(id); });
}

Cells petGemCells(UITypeName window) {
    // A copy, so adding the fitted gems below leaves the record alone. With 2 loose and 3 fitted
    // gems of one id the bag shows 5, while the fitting window shows the 2 that can still be
    // placed. A gem that is only fitted starts from 0 here.
    Counts counts = GameRecord::getInstance()->m_petGemMap;
    if (window != UITypeName::PetGemFitting)
        for (const auto& [gemId, count] : countFittedGems()) counts[gemId] = clampedSum(counts[gemId], count);
    return cellsOf(counts, Icon::full, [](const std::string& id) {
        return findRecord(ConfigDataManager::getInstance()->m_petGemInfoMap, id);
    });
}

// `isListed` chooses among the player's equipment. Pieces that the tables don't know are left out;
// returns whether there were any.
template <class IsListed>
bool fillEquipCells(Cells& cells, IsListed isListed) {
    bool hasUnknown = false;
    cells.clear();
    for (const auto& [instanceId, equip] : GameRecord::getInstance()->m_equipDataMap) {
        // Asked before the table lookup, so an unknown piece that isn't wanted doesn't count as
        // unknown.
        if (!isListed(equip)) continue;
        EquipBaseDataInfo* info = ConfigDataManager::getInstance()->getEquipDataInfoById(equip.m_infoId);
        if (info)
            cells.push_back({placeOf(*info->itemData, Icon::full), instanceId, 1, info, nullptr});
        else
            hasUnknown = true;
    }
    return hasUnknown;
}

bool contains(const std::string& text, const std::string& piece) {
    return text.find(piece) != std::string::npos;
}

// "all,!A" and "!A" keep all but A, "A,B" keeps these and those without a subtype.
bool passesMaterialFilter(const std::string& subType, const std::string& filter) {
    // The exclusion must be tested before "all": with "all,!A" the subtype A stops here, and B
    // passes at the next line.
    if (contains(filter, "!" + subType)) return false;
    if (filter.size() > 2 && contains(filter, "all")) return true;
    if (contains(filter, ",")) return contains(filter, subType);
    // Only a single word is left here. "!A" lets the other subtypes through; a plain "A" that
    // equals the subtype was already accepted by passesFilter, so here it fails.
    return contains(filter, "!");
}

// "Weapon_3": the slot and the one digit of the job, or "-" for any.
bool passesEquipFilter(const EquipBaseDataInfo& equip, const std::string& filter) {
    if (!contains(filter, equip.ApartName)) return false;
    // In "Weapon_3" the "_" is at 6, so the one character at 7 is taken: "3". One digit is enough
    // because the job numbers run from 0 to 9.
    const std::string job = filter.substr(filter.find('_') + 1, 1);
    if (job == "-") return true;
    // A piece that lists -1 among its jobs fits every job.
    return isInVector(equip.CharacterType, std::atoi(job.c_str())) >= 0 ||
           isInVector(equip.CharacterType, -1) >= 0;
}

bool passesFilter(const CellItemDataInfo& cell, ItemType type, const std::string& filter) {
    const std::string& subType = cell.getItemData()->SubType;
    // Stands before the test for an empty filter, so the mixed tab leaves out buffs even when no
    // filter is given.
    if (type == ItemType::Mixed && subType == "BUFF") return false;
    if (filter.empty() || filter == subType) return true;
    if (type == ItemType::Material) return passesMaterialFilter(subType, filter);
    // The cast in the next line relies on the type: cells for Equip come from m_equips, where
    // fillEquipCells sets kindData to an EquipBaseDataInfo.
    if (type == ItemType::Equip)
        return passesEquipFilter(static_cast<const EquipBaseDataInfo&>(*cell.kindData), filter);
    return false;
}

int battlePointOf(const CellItemDataInfo& cell) {
    const EquipData* equip = GameRecord::getInstance()->getEquipDataByInstanceId(cell.equipInstanceId);
    // A cell whose piece has left the record since the last refresh counts as 0 and goes to the
    // end.
    return equip ? equip->getVisualBattlePoint() : 0;
}

// Whether one cell stands before the other.
using Order = bool (*)(const CellItemDataInfo& one, const CellItemDataInfo& other);

bool PD_cmp_by_battlePoint(const CellItemDataInfo& one, const CellItemDataInfo& other) {
    return battlePointOf(one) > battlePointOf(other);
}
bool PD_cmp_by_price(const CellItemDataInfo& one, const CellItemDataInfo& other) {
    return one.getItemData()->getSellPrice(-1) > other.getItemData()->getSellPrice(-1);
}
bool PD_cmp_by_rarity(const CellItemDataInfo& one, const CellItemDataInfo& other) {
    return one.getItemData()->Rarity > other.getItemData()->Rarity;
}
bool PD_cmp_by_cai(const CellItemDataInfo& one, const CellItemDataInfo& other) {
    const bool isRubbish = one.getItemData()->SubType == "rubbish";
    const bool isOtherRubbish = other.getItemData()->SubType == "rubbish";
    // Rubbish comes before the rest, and within both groups the higher rarity comes first: rubbish
    // of rarity 1 stands before a good item of rarity 5.
    return isRubbish == isOtherRubbish ? PD_cmp_by_rarity(one, other) : isRubbish;
}

// Null keeps the order.
Order orderOf(PackDataSortType type) {
    switch (type) {
        case PackDataSortType::Price:
            return PD_cmp_by_price;
        case PackDataSortType::Rarity:
            return PD_cmp_by_rarity;
        case PackDataSortType::RubbishFirst:
            return PD_cmp_by_cai;
        default:
            return nullptr;
    }
}

}  // namespace

PackDataMangaer::PackDataMangaer() = default;
PackDataMangaer::~PackDataMangaer() = default;

// All rebuilds every cached list. Mixed matches none of them, so the four lists behind that tab
// have to be refreshed by All or by their own types. The window matters only for the pet gems.
void PackDataMangaer::refreshCellData(ItemType type, UITypeName window) {
    const auto isAsked = [type](ItemType list) { return type == list || type == ItemType::All; };
    // The type is tested first, so a refresh of another kind neither rebuilds the equipment nor
    // shows the alert.
    if (isAsked(ItemType::Equip) && fillEquipCells(m_equips, [](const EquipData&) { return true; }))
        showAlert(localized("id_not_in_equipInfo"));
    if (isAsked(ItemType::Consumables)) m_consumables = consumableCells();
    if (isAsked(ItemType::Material)) m_materials = materialCells();
    if (isAsked(ItemType::Fragment)) m_fragments = fragmentCells();
    if (isAsked(ItemType::Extra)) m_extraItems = extraItemCells();
    if (isAsked(ItemType::TreasureBox)) m_treasureBoxes = treasureBoxCells();
    if (isAsked(ItemType::PetGem)) m_petGems = petGemCells(window);
}

// Writes to the same list as refreshCellData, so requests for equipment see this narrower choice
// until the next full refresh. Unknown pieces are left out without an alert.
void PackDataMangaer::refreshEquipDataExceptEquiped(int characterInstanceId) {
    fillEquipCells(m_equips, [characterInstanceId](const EquipData& equip) {
        return equip.m_equipCharInstanceId == characterInstanceId || equip.m_equipCharInstanceId == -1;
    });
}

void PackDataMangaer::getPackDataMapByType(ItemType type, std::vector<CellItemDataInfo>& cells,
                                           PackDataSortType sortType, const std::string& filter) {
    const auto append = [&](const Cells& list) {
        std::ranges::copy_if(list, std::back_inserter(cells),
                             [&](const CellItemDataInfo& cell) { return passesFilter(cell, type, filter); });
    };
    for (const Cells* list : listsOf(type)) append(*list);
    if (type == ItemType::Mixed) append(petFoodCells());
    // The sorts cover the whole vector, including cells the caller had put there before.
    if (type == ItemType::Equip) std::ranges::stable_sort(cells, PD_cmp_by_battlePoint);
    // This sort is stable, so equipment that ties keeps the order by battle points: of two pieces
    // with the same rarity and 500 and 900 points, the one with 900 stays first.
    if (const Order order = orderOf(sortType)) std::ranges::stable_sort(cells, order);
}

// Returns pointers to the members, not copies, so they show whatever the last refresh left there.
// Types without a case give no list; treasure boxes are reached through Mixed alone.
std::vector<const std::vector<CellItemDataInfo>*> PackDataMangaer::listsOf(ItemType type) const {
    switch (type) {
        case ItemType::Equip:
            return {&m_equips};
        case ItemType::Consumables:
            return {&m_consumables};
        case ItemType::Material:
            return {&m_materials};
        case ItemType::Fragment:
            return {&m_fragments};
        case ItemType::PetGem:
            return {&m_petGems};
        case ItemType::Extra:
            return {&m_extraItems};
        case ItemType::Mixed:
            return {&m_consumables, &m_petGems, &m_extraItems, &m_treasureBoxes};
        default:
            return {};
    }
}

}  // namespace Orvanta
