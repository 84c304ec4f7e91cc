/*
 * Tests item records and the kinds of record that hang on them, such as materials, treasure boxes,
 * consumables and fragments. Adding or loading an item also creates the record of its kind, which
 * points back to the item, so several checks compare addresses and not just values. Fragment
 * counts combine three sources: the fragment table, the star parameters and the player's
 * GameRecord. Lookups of unknown items yield a placeholder instead of null, and later data fills
 * that same object.
 */
#include "config/tables/ItemTables.h"

#include <fstream>

#include "config/ConfigTest.h"
#include "features/items/ExtraItemMgr.h"
#include "record/GameRecord.h"

using namespace Orvanta;
using testing::ElementsAre;
using testing::Pair;

class ItemTablesTest : public ConfigTest {
protected:
    // GameRecord is shared between tests, so the fragments and characters one test stores must not
    // reach the next.
    ~ItemTablesTest() override { GameRecord::clearAll(); }

    // Returns the config's own record rather than the local item, so a test can change the stored
    // item through the pointer.
    ItemDataInfo* add(const std::string& id, ItemType type, int rarity = 0) {
        ItemDataInfo item;
        item.ItemID = id;
        item.Type = type;
        item.Rarity = rarity;
        config.addItemData(id, item);
        return config.getItemDataByName(id);
    }
    void addFragment(const std::string& id, ItemType type) {
        FragmentDataInfo fragment;
        fragment.id = id;
        fragment.type = type;
        // With 15 fragments owned, this count leaves the 5 expected in FragmentsStillNeeded.
        fragment.requiredCount = 20;
        config.addFragmentInfo(id, fragment);
    }
    void setParam(const char* key, float value) { config.m_commonFormulaParam.addParamByKey(key, value); }
};

TEST_F(ItemTablesTest, FirstRecordOfAnIdStays) {
    // In combine, an entry is a count, a colon and a material id. Only "3:M_A" is complete: the
    // blank entry, "M_B" without a count and "4:" without a material are dropped, and "null" means
    // no combination. The second "a" is ignored, and a Rarity written as text is still read as a
    // number.
    put("data/common/Item.json",
        R"([{"ItemID": "a", "ItemName": "first", "Type": 3, "Rarity": "7", "combine": "3:M_A,,M_B,4:"},
            {"ItemID": "a", "ItemName": "second"}, {"ItemID": "b", "Type": 18, "combine": "null"}])");
    config.loadItemInfoMap();
    const ItemDataInfo& a = *config.getItemDataByName("a");
    EXPECT_EQ(a.ItemName, "first");
    EXPECT_EQ(a.Rarity, 7);
    EXPECT_EQ(a.PriceType, 0);
    ASSERT_EQ(a.combine.size(), 1u);
    EXPECT_EQ(a.combine[0].materialId, "M_A");
    EXPECT_EQ(a.combine[0].count, 3);
    EXPECT_TRUE(config.getItemDataByName("b")->combine.empty());
    // Type 3 makes a material record and type 18 a treasure box, so "b" has a box but no material.
    EXPECT_EQ(config.getMaterialInfoByName("a")->itemData, &a);
    EXPECT_EQ(config.getMaterialInfoByName("b"), nullptr);
    EXPECT_EQ(config.getTreasureBoxInfoByName("b")->id, "b");
}

TEST_F(ItemTablesTest, UnknownItemShowsItsIdUntilItArrives) {
    // The placeholder carries the id in its name, which makes a missing item visible on screen.
    // Asking again must return the same object.
    ItemDataInfo* unknown = config.getItemDataByName("late");
    EXPECT_EQ(unknown->ItemName, "ERROR_ITEM: late ");
    EXPECT_EQ(unknown->SrcName, "UI/Common/Chacha.png");
    EXPECT_EQ(config.getItemDataByName("late"), unknown);

    ItemDataInfo item;
    item.ItemID = "late";
    item.ItemName = "Late";
    // The placeholder is filled in place, so pointers taken before the data arrived stay valid and
    // show the new name.
    config.setNwItemDataInfo(item);
    EXPECT_EQ(unknown->ItemName, "Late");
    EXPECT_EQ(config.getItemDataByName("late"), unknown);
    EXPECT_TRUE(config.m_itemInfoMap.contains("late"));
}

TEST_F(ItemTablesTest, OnlineItemKeepsItsCombination) {
    // The combination is set on the stored item and is absent from the online one, so the update
    // has to leave it alone while replacing the name.
    add("a", ItemType::Material)->combine = {{"M", 2}};
    ItemDataInfo online;
    online.ItemID = "a";
    online.ItemName = "new";
    online.Type = ItemType::TreasureBox;
    online.Rarity = 4;
    config.setNwItemDataInfo(online);
    const ItemDataInfo& a = *config.getItemDataByName("a");
    EXPECT_EQ(a.ItemName, "new");
    // No price and no sell parameter were given. The result agrees with both factors counting as
    // 1: 1 * 4 + 1 = 5.
    EXPECT_EQ(a.Price, 5);
    EXPECT_EQ(a.combine.size(), 1u);
    // The change of type gives the existing item a treasure box record that refers to the same
    // item object.
    EXPECT_EQ(config.getTreasureBoxInfoByName("a")->itemData, &a);
}

TEST_F(ItemTablesTest, UnitPriceComesFromTheRarityOnce) {
    setParam("sell_material_a", 10);
    setParam("sell_material_b", 5.9f);
    const ItemDataInfo& material = *add("m", ItemType::Material, 3);
    // The first parameter multiplies the rarity and the second is added, with the fraction cut: 10
    // * 2 + 5.9 gives 25. An argument of -1 stands for the item's own rarity, so 10 * 3 + 5.9
    // gives 35.
    EXPECT_EQ(material.getSellPrice(2), 25);
    EXPECT_EQ(material.getSellPrice(-1), 35);
    // The price for the item's own rarity is worked out once and kept. Computed again with 99 it
    // would be 302.
    setParam("sell_material_a", 99);
    EXPECT_EQ(material.getSellPrice(-1), 35);
    // Without parameters for this type both factors count as 1, so 6 + 1 = 7.
    EXPECT_EQ(add("hero", ItemType::PlayRole)->getSellPrice(6), 7);
}

TEST_F(ItemTablesTest, Consumables) {
    // The second "tea" is ignored, so its buffUse does not reach the first. The first has no
    // isUseOnce attribute and is used once by default.
    put("data/magicItem/magicItem.xml", R"(<r><a ID="tea" effectID="heal" effectVal="0.5" buffIds="1,2"/>
        <b ID="tea" buffUse="all"/><c ID="box" isUseOnce="true"/></r>)");
    config.loadConsumablesInfo();
    const ConsumablesDataInfo& tea = *config.getConsumablesInfoByName("tea");
    EXPECT_TRUE(tea.isUseOnce);
    EXPECT_THAT(tea.effects, ElementsAre(Pair("heal", 0.5f)));
    EXPECT_THAT(tea.buffIds, ElementsAre(1, 2));
    EXPECT_EQ(tea.buffUse, "");
    EXPECT_FALSE(config.getConsumablesInfoByName("box")->isUseOnce);
    // The buff ids are replaced inside the stored record, so the reference taken earlier sees
    // them. The following call with an unknown id must leave "tea" as it is.
    config.setNwConsumablesInfoBuffIds("tea", {3});
    config.setNwConsumablesInfoBuffIds("unknown", {3});
    EXPECT_THAT(tea.buffIds, ElementsAre(3));
}

TEST_F(ItemTablesTest, FragmentsRelateToWhatFollowsTheirPrefix) {
    // What follows "Fragment_" becomes the related id. An id without that prefix relates to
    // itself, as "whole" does.
    put("data/fragment/fragment.json",
        R"([{"id": "Fragment_M_1", "requiredCount": 5}, {"id": "whole", "type": "AidRole"}])");
    config.loadFragmentInfo();
    // The material is added after the fragments were loaded and must still be found through the
    // related id.
    add("M_1", ItemType::Material);
    const FragmentDataInfo& fragment = *config.getFragmentInfoByName("Fragment_M_1");
    EXPECT_EQ(fragment.relateId, "M_1");
    EXPECT_EQ(fragment.getRelateMaterialInfo(), config.getMaterialInfoByName("M_1"));
    EXPECT_EQ(config.getFragmentInfoByName("whole")->relateId, "whole");
    EXPECT_EQ(config.getFragmentInfoByName("whole")->getRelateMaterialInfo(), nullptr);
}

TEST_F(ItemTablesTest, FragmentsStillNeeded) {
    addFragment("Fragment_hero", ItemType::PlayRole);
    addFragment("Fragment_M_1", ItemType::Material);
    addFragment("short", ItemType::PlayRole);
    setParam("upgrade_star_need_1", 10);
    setParam("upgrade_star_need_4", 80);
    GameRecord& record = *GameRecord::getInstance();
    record.firstAttr_ownFragmentMap = {{"Fragment_hero", 15}};
    bool forStar = true;
    // The hero is not owned yet, so the fragment's own requirement applies: 20 - 15 = 5. forStar
    // starts as true to prove that the call resets it.
    EXPECT_EQ(config.getFragmentLeftCompletedNum("Fragment_hero", forStar), 5);
    EXPECT_FALSE(forStar);

    CharacterData& hero = record.m_characterDataMap[1];
    // Ownership is recognised by this id and not by the key 1. From here on the count is about the
    // next star.
    hero.m_infoId = "hero";
    // Star 4 needs 80, and the 15 owned leave 65. Star 0 has nothing left to collect. Star 5 is
    // the top, so the count is 0 and forStar turns false.
    for (const auto& [star, needed] : std::map<int, int>{{0, 0}, {4, 65}, {5, 0}}) {
        hero.m_saveStarLevel = star;
        EXPECT_EQ(config.getFragmentLeftCompletedNum("Fragment_hero", forStar), needed) << star;
        EXPECT_EQ(forStar, star < 5);
    }
    // A material fragment, an id without the prefix and an unknown id all count as nothing left to
    // collect.
    for (const char* id : {"Fragment_M_1", "short", "unknown"})
        EXPECT_EQ(config.getFragmentLeftCompletedNum(id, forStar), 0) << id;
    EXPECT_EQ(config.getEntUpgradeStarLevelFragmentCountByLevel(5), -1);
}

TEST_F(ItemTablesTest, EveryItemHasARecordOfItsKind) {
    // The three ids belong to different kinds, and the lookup must return the very record kept in
    // that kind's table. An unknown id still yields a record, tied to the placeholder item.
    add("m", ItemType::Material);
    config.addEquipInfo("sword", {});
    config.setNwPetGemInfo("gem", {});
    EXPECT_EQ(config.getPackDataItemByName("m"), config.getMaterialInfoByName("m"));
    EXPECT_EQ(config.getPackDataItemByName("sword"), config.getEquipDataInfoById("sword"));
    EXPECT_EQ(config.getPackDataItemByName("gem"), &config.m_petGemInfoMap.at("gem"));
    EXPECT_EQ(config.getPackDataItemByName("x")->itemData, config.getItemDataByName("x"));
}

TEST_F(ItemTablesTest, CheckLogNamesUnknownItems) {
    add("a", ItemType::Material);
    config.checkIdIsInItemMap("a");
    config.checkIdIsInItemMap("b");
    // The known id "a" writes nothing, so the log holds one line for "b" and the second read
    // fails. The name is relative, so the file is looked for in the working directory.
    std::ifstream log("checkConfigLog.txt");
    std::string line;
    std::getline(log, line);
    EXPECT_EQ(line, "###########CONFIG_CHECKER##############b is not find in ItemInfo.xml");
    EXPECT_FALSE(std::getline(log, line));
}
