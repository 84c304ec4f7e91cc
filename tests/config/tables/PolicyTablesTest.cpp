/*
 * Tests aids, formation entities and charts, which borrow data from characters or NPCs through
 * RelateId. The relatives must be in the config before the loaders run, so the fixture's
 * constructor adds them. Aids start from the relative's looks and put their own values on top,
 * while formation entities let the character's values win. The last part follows fragments to the
 * record they complete.
 */
#include "config/tables/PolicyTables.h"

#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::ElementsAre;

class PolicyTablesTest : public ConfigTest {
protected:
    PolicyTablesTest() {
        CharacterEntInfo hero;
        hero.visual.Title = "Hero";
        hero.visual.Rarity = 5;
        hero.visual.ScaleX = 1.5f;
        config.addCharacterEntInfo("hero", hero);
        NPCEntInfo monster;
        monster.visual.Title = "Monster";
        config.addNPCEntInfo("monster", monster);
        monster.visual.Title = "not this one";
        // The id "hero" now exists as a character and as an NPC. The title tells which was used,
        // and the character has to come first.
        config.addNPCEntInfo("hero", monster);
    }
};

TEST_F(PolicyTablesTest, AidsLookLikeTheirRelatives) {
    // "a" overrides the hero's Rarity and ScaleY and inherits the rest. "b" finds its relative
    // among the NPCs, and "c" finds none and keeps the default looks. The repeated "a" and the
    // bare text are skipped, which leaves three aids.
    put("data/object/aidEntInfo.json",
        R"([{"Id": "a", "RelateId": "hero", "Rarity": 3, "ScaleY": 2, "atk": 1, "hp": 3, "skill": 4},
            {"Id": "b", "RelateId": "monster", "ScaleX": -1, "isCanBeAttack": "yes"},
            {"Id": "c", "RelateId": "nobody"},
            {"Id": "a", "power": 9}, "no object"])");
    config.loadAidEntXML();
    ASSERT_EQ(config.m_aidEntInfoMap.size(), 3u);
    const AidEntInfo& a = *config.getAidEntInfoById("a");
    EXPECT_EQ(a.visual.Title, "Hero");
    EXPECT_EQ(a.visual.Rarity, 3);
    EXPECT_EQ(a.visual.ScaleX, 1.5f);
    EXPECT_EQ(a.visual.ScaleY, 2);
    // The order is fixed: atk comes first, hp third and skill fourth. The second value is not in
    // the file and becomes 0.
    EXPECT_THAT(a.stats, ElementsAre(1, 0, 3, 4));
    EXPECT_EQ(a.BaseStarLevel, 0);
    EXPECT_FALSE(a.isCanBeAttack);
    // Had the second "a" been merged into the first, this would be 9.
    EXPECT_EQ(a.power, 0);
    EXPECT_EQ(config.getAidEntInfoById("b")->visual.Title, "Monster");
    EXPECT_TRUE(config.getAidEntInfoById("b")->isCanBeAttack);
    EXPECT_EQ(config.getAidEntInfoById("c")->visual.ScaleX, 1);
}

TEST_F(PolicyTablesTest, FormationEntitiesTakeTheCharactersTexts) {
    // The hero's Title and Rarity replace the entity's own. Desc stays, because the hero has none
    // to offer. Without a relative, or with an unknown one, the entity keeps its own texts.
    put("data/object/policyEntInfo.json",
        R"([{"Id": "a", "RelateId": "hero", "Title": "own", "Desc": "own", "Rarity": 1, "Color2": 7},
            {"Id": "b", "Title": "own", "MMstart5": 2.5},
            {"Id": "c", "RelateId": "nobody", "Title": "own"}])");
    config.loadPolicyEntXML();
    const PolicyEntInfo& a = *config.getPolicyEntInfoById("a");
    EXPECT_EQ(a.Title, "Hero");
    EXPECT_EQ(a.Desc, "own");
    EXPECT_EQ(a.Rarity, 5);
    EXPECT_EQ(a.BaseStarLevel, 1);
    // Color2 fills the second place, and colors that are not given are 0.
    EXPECT_THAT(a.colors, ElementsAre(0, 7, 0, 0));
    const PolicyEntInfo& b = *config.getPolicyEntInfoById("b");
    EXPECT_EQ(b.Title, "own");
    // MMstart values that are not given default to 1.
    EXPECT_EQ(b.MMstart1, 1);
    EXPECT_EQ(b.MMstart5, 2.5f);
    EXPECT_EQ(config.getPolicyEntInfoById("c")->Title, "own");
}

TEST_F(PolicyTablesTest, OneChartIsBuiltIn) {
    ItemDataInfo item;
    item.ItemID = "Policy7";
    config.addItemData("Policy7", item);
    // No chart file was written, so this record comes from the code itself. Its item was added
    // beforehand and is reached through itemData.
    config.loadPolicyXML();
    const PolicyDataInfo* chart = config.getPolicyInfoByName("Policy7");
    ASSERT_TRUE(chart);
    EXPECT_EQ(chart->itemData->ItemID, "Policy7");
    EXPECT_EQ(chart->visualBattlePoint, 1680);
    EXPECT_EQ(chart->unlockMissionType, -1);
    EXPECT_EQ(config.getPolicyInfoByName("other"), nullptr);
}

TEST_F(PolicyTablesTest, FragmentsFindWhatTheyComplete) {
    // A character, an aid and a formation entity now share one id, so the fragment's type has to
    // decide which of them it completes. A getter for another kind returns null, as the first two
    // cases show.
    config.addAidEntInfo("hero", {});
    config.addPolicyEntInfo("hero", {});
    FragmentDataInfo fragment;
    fragment.relateId = "hero";
    fragment.type = ItemType::PlayRole;
    EXPECT_EQ(fragment.getRelateCharacterEntInfo(), config.getCharacterEntInfoById("hero"));
    EXPECT_EQ(fragment.getRelateAidEntInfo(), nullptr);
    fragment.type = ItemType::AidRole;
    EXPECT_EQ(fragment.getRelateCharacterEntInfo(), nullptr);
    EXPECT_EQ(fragment.getRelateAidEntInfo(), config.getAidEntInfoById("hero"));
    fragment.type = ItemType::PolicyRole;
    EXPECT_EQ(fragment.getRelatePolicyEntInfo(), config.getPolicyEntInfoById("hero"));
}

TEST_F(PolicyTablesTest, AnAidWithoutARelativeLooksLikeNobody) {
    // This character would be found if a missing RelateId were looked up like an ordinary id. The
    // aid must keep its blank title instead.
    CharacterEntInfo nameless;
    nameless.visual.Title = "Nameless";
    config.addCharacterEntInfo("", nameless);
    put("data/object/aidEntInfo.json", R"([{"Id": "a"}])");
    config.loadAidEntXML();
    EXPECT_EQ(config.getAidEntInfoById("a")->visual.Title, "");
}
