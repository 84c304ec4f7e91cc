/*
 * Fills a player record and an item configuration, has the bag rebuild its cells from them, and
 * checks which cells come out, in what order and with what count. The helpers describe items and
 * hand them to the player; refreshCellData then collects the cells of a type, and
 * getPackDataMapByType filters, sorts and returns them. Changes to the record therefore need a
 * refresh before they show, except for pet food, which is looked up when the list is made. Record
 * and bag are singletons, so each test has to leave them empty.
 */
#include "config/PackDataMangaer.h"
#include "record/types/PetData.h"

#include "config/ConfigTest.h"
#include "features/items/ExtraItemMgr.h"
#include "record/GameRecord.h"

using namespace Orvanta;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class PackDataMangaerTest : public ConfigTest {
protected:
    // The bag is deleted here while the fixture still holds a reference to it, so nothing that
    // runs later in teardown may touch it.
    ~PackDataMangaerTest() override {
        GameRecord::clearAll();
        PackDataMangaer::deleteInstance();
    }

    // Describes an item without giving it to the player. The table key and ItemID are the same
    // string, so list() can hand the key back.
    void add(const std::string& id, ItemType type, const std::string& subType = "", int rarity = 0) {
        ItemDataInfo item;
        item.ItemID = id;
        item.Type = type;
        item.SubType = subType;
        item.Rarity = rarity;
        config.addItemData(id, item);
    }
    // A material needs both its description and an entry in the record to get a cell, so this does
    // both, with one piece owned.
    void addMaterial(const std::string& id, const std::string& subType, int rarity = 0) {
        add(id, ItemType::Material, subType, rarity);
        record.firstAttr_ownMaterialMap[id] = 1;
    }
    // Gives each piece an info record of its own, named from slot and instance, for example
    // "Weapon1". Jobs and power can thus differ between pieces of the same slot.
    void addEquip(int instanceId, const std::string& slot, std::vector<int> jobs, int atk = 0) {
        EquipBaseDataInfo info;
        info.id = slot + std::to_string(instanceId);
        info.ApartName = slot;
        info.CharacterType = std::move(jobs);
        config.addEquipInfo(info.id, info);
        EquipData& equip = record.m_equipDataMap[instanceId];
        equip.m_infoId = info.id;
        equip.m_atk = atk;
    }

    // Item ids, or instance ids of equipment.
    std::vector<std::string> list(ItemType type, const std::string& filter = "",
                                  PackDataSortType sort = PackDataSortType::None) {
        std::vector<CellItemDataInfo> cells;
        bag.getPackDataMapByType(type, cells, sort, filter);
        std::vector<std::string> ids;
        // A negative equipInstanceId marks a cell that holds an ordinary item; those are named by
        // ItemID, equipment by its instance number.
        for (const CellItemDataInfo& cell : cells)
            ids.push_back(cell.equipInstanceId < 0 ? cell.getItemData()->ItemID
                                                   : std::to_string(cell.equipInstanceId));
        return ids;
    }
    // The window only matters to the refresh. The list that follows is unfiltered and in the bag's
    // own order.
    std::vector<std::string> refreshed(ItemType type, UITypeName window = UITypeName::None) {
        bag.refreshCellData(type, window);
        return list(type);
    }

    GameRecord& record = *GameRecord::getInstance();
    PackDataMangaer& bag = *PackDataMangaer::getInstance();
};

TEST_F(PackDataMangaerTest, ListsWhatThePlayerOwns) {
    // Only "tea" passes: "hidden" has the sub-type TL, "none" has a count of zero and no
    // description, and "no consumable" is not in the file of consumables.
    put("data/magicItem/magicItem.xml", "<r><a ID='tea'/><a ID='hidden'/><a ID='none'/></r>");
    add("tea", ItemType::Consumables);
    add("hidden", ItemType::Consumables, "TL");
    config.loadConsumablesInfo();
    record.firstAttr_ownItemMap = {{"tea", 2}, {"hidden", 1}, {"none", 0}, {"no consumable", 1}};
    EXPECT_THAT(refreshed(ItemType::Consumables), ElementsAre("tea"));

    addMaterial("ore", "");
    // Owned, but without a description in the configuration, so it must not get a cell.
    record.firstAttr_ownMaterialMap["unknown"] = 3;
    EXPECT_THAT(refreshed(ItemType::Material), ElementsAre("ore"));

    add("piece", ItemType::Fragment);
    record.firstAttr_ownFragmentMap = {{"piece", 4}};
    EXPECT_THAT(refreshed(ItemType::Fragment), ElementsAre("piece"));

    add("chest", ItemType::TreasureBox);
    add("lantern", ItemType::Extra);
    record.m_ownTreasureBoxMap = {{"chest", 1}};
    ExtraItemMgr::getInstance()->addExtraItem("lantern", 1);
    // A refresh of Mixed leaves out the box and the extra item just gained. They appear after the
    // refresh of All, in a fixed order: consumables, extras, boxes and last pet food.
    EXPECT_THAT(refreshed(ItemType::Mixed), ElementsAre("tea"));
    bag.refreshCellData(ItemType::All, UITypeName::None);
    EXPECT_THAT(list(ItemType::Mixed), ElementsAre("tea", "lantern", "chest"));
    // Describing the food is not enough while the player owns none. Once an amount is added it is
    // listed without another refresh.
    add("food", ItemType::PetExp);
    EXPECT_THAT(list(ItemType::Mixed), ElementsAre("tea", "lantern", "chest"));
    record.addOwnPetExp(30);
    EXPECT_THAT(list(ItemType::Mixed), ElementsAre("tea", "lantern", "chest", "food"));
    // Taking five where one is owned must remove the cell and not leave one with a negative count.
    ExtraItemMgr::getInstance()->addExtraItem("lantern", -5);
    EXPECT_THAT(refreshed(ItemType::Extra), IsEmpty());
}

TEST_F(PackDataMangaerTest, CellsOfOneItem) {
    addMaterial("ore", "");
    record.firstAttr_ownMaterialMap["ore"] = 7;
    CellConfigInfo place;
    // Gives the item's picture and the cell's path the same string, since that is how the bag
    // finds the cell configuration for an item.
    place.Path = config.getItemDataByName("ore")->SrcName = "ore.png";
    config.addCellInfo(place);
    bag.refreshCellData(ItemType::Material, UITypeName::None);
    // Starts with one cell in the vector to show that the bag appends and does not clear: the ore
    // lands at index 1.
    std::vector<CellItemDataInfo> cells(1);
    bag.getPackDataMapByType(ItemType::Material, cells, PackDataSortType::None, "");
    ASSERT_EQ(cells.size(), 2u);
    EXPECT_EQ(cells[1].count, 7);
    EXPECT_EQ(cells[1].kindData, config.getMaterialInfoByName("ore"));
    EXPECT_EQ(cells[1].cellConfig, config.getCellConfigInfo("ore.png"));
}

// Gems fitted into pets are counted with the loose ones, but the fitting window may offer only
// loose gems.
TEST_F(PackDataMangaerTest, GemsOfPetsCountExceptWhereGemsAreFitted) {
    add("red", ItemType::PetGem);
    add("blue", ItemType::PetGem);
    config.setNwPetGemInfo("red", {{config.getItemDataByName("red"), "red"}});
    config.setNwPetGemInfo("blue", {{config.getItemDataByName("blue"), "blue"}});
    // The second gem has no gem info in the configuration and gets no cell, although the player
    // owns it.
    record.m_petGemMap = {{"blue", 1}, {"without record", 1}};
    record.m_petDataVec.resize(2);
    // "red" is in no loose stock, only in one slot of each pet, which makes its count 1 + 1 = 2.
    // The empty name in slot 2 stands for no gem.
    record.m_petDataVec[0].gemMap = {{1, "red"}, {2, ""}};
    record.m_petDataVec[1].gemMap = {{1, "red"}};
    EXPECT_THAT(refreshed(ItemType::PetGem, UITypeName::PetGemFitting), ElementsAre("blue"));
    EXPECT_THAT(refreshed(ItemType::PetGem), ElementsAre("blue", "red"));
    std::vector<CellItemDataInfo> cells;
    bag.getPackDataMapByType(ItemType::PetGem, cells, PackDataSortType::None, "");
    EXPECT_EQ(cells.back().count, 2);
}

TEST_F(PackDataMangaerTest, MaterialFilters) {
    for (const char* subType : {"A", "B", "RUB"}) addMaterial(subType, subType);
    // An item without a sub-type passes "all" and the list "A,B", but is dropped as soon as a "!"
    // part is present or RUB alone is asked for.
    addMaterial("plain", "");
    bag.refreshCellData(ItemType::Material, UITypeName::None);
    EXPECT_THAT(list(ItemType::Material, "all"), ElementsAre("A", "B", "RUB", "plain"));
    EXPECT_THAT(list(ItemType::Material, "all,!RUB"), ElementsAre("A", "B"));
    EXPECT_THAT(list(ItemType::Material, "A,B"), ElementsAre("A", "B", "plain"));
    EXPECT_THAT(list(ItemType::Material, "!A"), ElementsAre("B", "RUB"));
    EXPECT_THAT(list(ItemType::Material, "RUB"), ElementsAre("RUB"));
}

TEST_F(PackDataMangaerTest, EquipmentByPowerAndForWhomItFits) {
    // A job list of -1 fits everybody. For job 3 that leaves pieces 1, 2 and 3, ordered by falling
    // attack: 30, 20, 10.
    addEquip(1, "Weapon", {3}, 10);
    addEquip(2, "Weapon", {0, 3}, 30);
    addEquip(3, "Weapon", {-1}, 20);
    addEquip(4, "Weapon", {1}, 40);
    addEquip(5, "Body", {2}, 50);
    bag.refreshCellData(ItemType::Equip, UITypeName::None);
    EXPECT_THAT(list(ItemType::Equip), ElementsAre("5", "4", "2", "3", "1"));
    EXPECT_THAT(list(ItemType::Equip, "Weapon_3"), ElementsAre("2", "3", "1"));
    // A "-" in place of the job leaves only the slot to filter by.
    EXPECT_THAT(list(ItemType::Equip, "Body_-"), ElementsAre("5"));

    // A piece whose info id is not configured is skipped, so the count stays at five.
    record.m_equipDataMap[9].m_infoId = "unknown";
    bag.refreshCellData(ItemType::Equip, UITypeName::None);
    EXPECT_EQ(list(ItemType::Equip).size(), 5u);
    // Piece 1 is worn by character 7, piece 2 by character 8. A refresh for 7 drops what others
    // wear and keeps its own, so only piece 2 disappears.
    record.m_equipDataMap[1].m_equipCharInstanceId = 7;
    record.m_equipDataMap[2].m_equipCharInstanceId = 8;
    bag.refreshEquipDataExceptEquiped(7);
    EXPECT_THAT(list(ItemType::Equip, "Weapon_3"), ElementsAre("3", "1"));
}

TEST_F(PackDataMangaerTest, Sorting) {
    addMaterial("a", "rubbish", 1);
    addMaterial("b", "", 5);
    addMaterial("c", "rubbish", 3);
    addMaterial("d", "", 9);
    config.getItemDataByName("b")->Price = 100;
    bag.refreshCellData(ItemType::Material, UITypeName::None);
    // Within the rubbish and within the rest, higher rarity comes first: 3, 1, then 9, 5.
    EXPECT_THAT(list(ItemType::Material, "", PackDataSortType::RubbishFirst),
                ElementsAre("c", "a", "d", "b"));
    EXPECT_THAT(list(ItemType::Material, "", PackDataSortType::Rarity), ElementsAre("d", "b", "c", "a"));
    // Only "b" was given a price. The other three tie and fall back to falling rarity: 9, 3, 1.
    EXPECT_THAT(list(ItemType::Material, "", PackDataSortType::Price), ElementsAre("b", "d", "c", "a"));
}
