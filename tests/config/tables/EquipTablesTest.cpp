/*
 * Checks how equipment records get into the config and how they are chosen afterwards. A test
 * either writes JSON with put and then calls the matching loader, or adds records straight to the
 * fixture's config, and reads the outcome through the lookup methods. Set ids on pieces are a
 * derived value: sets and pieces go in first, rebuildEquipSetInfo then writes equipSetId, and it
 * runs again after a set changes. Random choices are drawn repeatedly, so that a wrong candidate
 * has many chances to show up.
 */
#include "config/tables/EquipTables.h"

#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::AnyOf;
using testing::ElementsAre;
using testing::IsEmpty;

class EquipTablesTest : public ConfigTest {
protected:
    // Rarity sits on the item record, slot and jobs on the equip record, so both are stored under
    // the same id. The tests that choose by slot, job and rarity need the pair.
    void add(const std::string& id, const std::string& slot, std::vector<int> jobs, int rarity) {
        ItemDataInfo item;
        item.ItemID = id;
        item.Rarity = rarity;
        config.addItemData(id, item);
        EquipBaseDataInfo info;
        info.ApartName = slot;
        info.CharacterType = std::move(jobs);
        config.addEquipInfo(id, info);
    }
};

TEST_F(EquipTablesTest, LaterFilesWinAndBrokenPiecesAreSkipped) {
    // Atk is left out here on purpose, so that a piece can supply it, omit it or give it the wrong
    // type.
    const std::string kNumbers =
        R"("Hp": 1, "Def": 2, "Skill": 3, "Color": 4, "RequireLevel": 5, "CriProb": 0.5,
                                    "CriVal": 1, "Accuracy": 2, "ArmorBreak": 3)";
    const auto piece = [&](const std::string& rest) {
        return R"({"ApartName": "Weapon", "SkinId": "s", "CharacterType": "0_3", )" + kNumbers + ", " + rest +
               "}";
    };
    // "a" and "b" are complete. The third piece has no Id and the fourth has text for Atk, so both
    // are dropped and the map ends with two entries.
    put("data/equip/SwordInfo.json",
        "[" + piece(R"("Id": "a", "Atk": 1)") + "," +
            piece(R"("Id": "b", "Atk": 1, "BuffIds": "7_8", "BuffProbs": "10_20")") + "," +
            piece(R"("Atk": 1)") + "," + piece(R"("Id": "c", "Atk": "x")") + "]");
    // Repeats "a" with Atk 9, which must replace the 1 from the sword file. It also gives a
    // probability without any BuffIds, and the expected BuffProbs list is empty.
    put("data/equip/ScholarInfo.json", "[" + piece(R"("Id": "a", "Atk": 9, "BuffProbs": "10")") + "]");
    config.loadEquipInfo();
    EXPECT_EQ(config.m_equipInfoMap.size(), 2u);
    const EquipBaseDataInfo& a = *config.getEquipDataInfoById("a");
    EXPECT_EQ(a.Atk, 9);
    EXPECT_EQ(a.CriProb, 0.5f);
    EXPECT_THAT(a.CharacterType, ElementsAre(0, 3));
    EXPECT_THAT(a.BuffProbs, IsEmpty());
    EXPECT_EQ(a.itemData, config.getItemDataByName("a"));
    EXPECT_THAT(config.getEquipDataInfoById("b")->BuffIds, ElementsAre(7, 8));
    EXPECT_THAT(config.getEquipDataInfoById("b")->BuffProbs, ElementsAre(10, 20));
}

TEST_F(EquipTablesTest, APieceBelongsToTheFirstSetThatListsIt) {
    // S2 lists six pieces, of which the first four are kept. Its first bonus has the parameter -1
    // and is dropped as a pair with type 5, leaving 7 with 20.
    put("data/equip/EquipSetInfo.json", R"([
        {"Id": "S2", "equips": "a,b,c,d,e,f", "addType1": 5, "addParam1": -1, "addType2": 7, "addParam2": 20},
        {"Id": "S1", "equips": "a"}])");
    for (const char* id : {"a", "b", "e"}) add(id, "Hat", {-1}, 1);
    config.loadEquipSetXML();
    const EquipSetInfo& set = config.m_equipSetInfoMap.at("S2");
    EXPECT_THAT(set.equips, ElementsAre("a", "b", "c", "d"));
    EXPECT_THAT(set.addTypes, ElementsAre(7));
    EXPECT_THAT(set.addParams, ElementsAre(20));
    // S1 stands second in the file and still gets "a", so file order does not decide. "b" is
    // listed by S2 alone, and "e" was cut off as the fifth piece, so its set id stays empty.
    config.rebuildEquipSetInfo();
    EXPECT_EQ(config.getEquipDataInfoById("a")->equipSetId, "S1");
    EXPECT_EQ(config.getEquipDataInfoById("b")->equipSetId, "S2");
    EXPECT_EQ(config.getEquipDataInfoById("e")->equipSetId, "");

    EquipSetInfo online;
    online.Id = "S1";
    // The new S1 lists no pieces. After another rebuild "a" must move to S2, which shows that an
    // id assigned earlier is not kept.
    config.setNwEquipSetInfo(online);
    config.rebuildEquipSetInfo();
    EXPECT_EQ(config.getEquipDataInfoById("a")->equipSetId, "S2");
}

TEST_F(EquipTablesTest, ChoosesAmongThePiecesThatFit) {
    EXPECT_EQ(config.chooseEquipInfoIdByJobAndRarity("Weapon", JobType::Fist, 5), "");
    add("fist", "Weapon", {3}, 5);
    add("all", "Weapon", {-1}, 5);
    add("rare", "Weapon", {3}, 6);
    add("sword", "Weapon", {0}, 5);
    add("hat", "Hat", {3}, 5);
    // Both "fist" and "all" fit, since job -1 suits Fist as well as job 3, and either may come
    // back. "rare" fails on rarity 6, "sword" on job 0 and "hat" on its slot.
    for (int i = 0; i < 20; ++i)
        EXPECT_THAT(config.chooseEquipInfoIdByJobAndRarity("Weapon", JobType::Fist, 5), AnyOf("fist", "all"));
    EXPECT_EQ(config.chooseEquipInfoIdByJobAndRarity("Hat", JobType::Fist, 5), "hat");
    EXPECT_EQ(config.chooseEquipInfoIdByJobAndRarity("Tail", JobType::Fist, 5), "");
}

TEST_F(EquipTablesTest, ForgedPieceHasOneOfTwoRarities) {
    EXPECT_EQ(config.getEquipIdByQuality(10, ForgeEquipType::Spear), "");
    // A sword stands beside the spear at each rarity, so a choice that ignored the job would put
    // sword ids into the result.
    for (const int rarity : {14, 15, 31, 32}) {
        add("spear" + std::to_string(rarity), "Weapon", {4}, rarity);
        add("sword" + std::to_string(rarity), "Weapon", {0}, rarity);
    }
    std::set<std::string> forged;
    // Repeated draws give the four spears many chances to appear. The set removes repeats and
    // sorts the ids, which is why they can be compared in a fixed order.
    for (int i = 0; i < 200; ++i) forged.insert(config.getEquipIdByQuality(10, ForgeEquipType::Spear));
    EXPECT_THAT(forged, ElementsAre("spear14", "spear15", "spear31", "spear32"));
    // Quality 0 and a forge type outside the known ones both end in an empty id rather than a
    // failure.
    EXPECT_EQ(config.getEquipIdByQuality(0, ForgeEquipType::Spear), "");
    EXPECT_EQ(config.getEquipIdByQuality(10, ForgeEquipType(99)), "");
}

TEST_F(EquipTablesTest, ForgeRecords) {
    ForgeEntInfo smith;
    smith.name = "smith";
    config.addForgeEntInfo("a", smith);
    // Adding under a key that is already taken changes nothing, so the name is still "smith".
    config.addForgeEntInfo("a", {});
    EXPECT_EQ(config.getForgeEntInfoMapByName("a")->name, "smith");
    // A missing smith is a null pointer, while a missing item table below is an empty container,
    // so callers have to test for the two differently.
    EXPECT_EQ(config.getForgeEntInfoMapByName("b"), nullptr);
    config.addForgeItemTableInfo("a", {{"Ore", 2}});
    EXPECT_EQ(config.getForgeItemTableInfoMapByName("a").size(), 1u);
    EXPECT_TRUE(config.getForgeItemTableInfoMapByName("b").empty());
}
