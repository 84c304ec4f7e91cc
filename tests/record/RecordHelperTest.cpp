#include "features/items/ExtraItemMgr.h"
#include "record/RecordTest.h"
#include "record/json/JsonCreator.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {
namespace {

class RecordHelperTest : public RecordTest {
protected:
    void SetUp() override {
        RecordTest::SetUp();
        for (const char* id : {"hat", "coat", "axe", "ring"}) addEquip(id);
        config().addAidEntInfo("archer", aid());
        config().addPolicyEntInfo("smith", {});
    }

    static AidEntInfo aid() {
        AidEntInfo info;
        info.SkillId = "shot";
        info.BaseStarLevel = 3;
        return info;
    }

    static CharacterEntInfo hero() {
        CharacterEntInfo info;
        info.visual.Title = "Hero";
        info.visual.EquipList = {"hat", "unknown", "axe"};
        info.SkillList = {"walk", "cut", "kick", "fixed"};
        info.burst.SkillId = "storm";
        info.Attack = 12;
        info.BaseStarLevel = 2;
        info.advanceLv = 4;
        info.isForgeMan = true;
        return info;
    }
};

TEST_F(RecordHelperTest, aCharacterComesWithItsEquipmentAndSkills) {
    record().setSaveCharacterDataInstanceSn(5);
    record().setSaveEquipDataInstanceSn(20);
    config().addCharacterEntInfo("Hero", hero());
    const CharacterData& character = *pending().createPlayerRole("Hero", -1);
    EXPECT_EQ(character.m_saveInstanceId, 5);
    EXPECT_EQ(character.m_saveTitle, "Hero");
    EXPECT_EQ(character.m_saveStarLevel, 2);
    EXPECT_EQ(character.m_advanceLv, 4);
    EXPECT_EQ(character.m_totalAtk, 12);
    EXPECT_EQ(
        character.m_saveEquipInstanceIdMap,
        (std::map<CharacterEquipType, int>{{CharacterEquipType::Hat, 20}, {CharacterEquipType::Weapon, 21}}));
    EXPECT_EQ(character.m_saveColorMap.at(2), LogicColorType::Yellow);
    EXPECT_EQ(character.m_saveSkillMap,
              (std::vector<std::pair<std::string, int>>{{"cut", 1}, {"kick", 1}, {"storm", 1}}));
    EXPECT_EQ(pending().m_tmpForgeEntMap.at(0).m_saveRelatedInstanceId, 5);

    pending().syncWithGameRecord();
    EXPECT_EQ(record().m_equipDataMap.at(21).m_equipCharInstanceId, 5);
    EXPECT_EQ(record().m_equipDataMap.at(21).m_atk, 7);
    EXPECT_EQ(record().getSaveCharacterDataInstanceSn(), 6);
    EXPECT_EQ(record().getSaveEquipDataInstanceSn(), 22);
    EXPECT_TRUE(record().m_forgeEntDataMap.at(0).m_isChar);
}

TEST_F(RecordHelperTest, piecesGoWhereTheirListSays) {
    CharacterEntInfo info;
    info.visual.EquipList = {"axe", "coat"};
    info.visual.equipTypes = {CharacterEquipType::Weapon};
    config().addCharacterEntInfo("Hero", info);
    const CharacterData& character = *pending().createPlayerRole("Hero", 9);
    EXPECT_EQ(
        character.m_saveEquipInstanceIdMap,
        (std::map<CharacterEquipType, int>{{CharacterEquipType::Body, 1}, {CharacterEquipType::Weapon, 0}}));
    EXPECT_TRUE(character.m_saveSkillMap.empty());
    EXPECT_EQ(pending().m_tmpCharacterEntSn, 10);
}

TEST_F(RecordHelperTest, idsThatTheServerGaveAreLeftOut) {
    record().m_equipDataMap[3];
    record().m_equipDataMap[5];
    record().setSaveEquipDataInstanceSn(3);
    EXPECT_EQ(pending().createEquip("axe")->m_saveInstanceId, 4);
    EXPECT_EQ(pending().createEquip("axe")->m_saveInstanceId, 6);
    pending().m_tmpEquipSn = std::numeric_limits<int>::max();
    EXPECT_EQ(pending().createEquip("axe")->m_saveInstanceId, std::numeric_limits<int>::max());
    EXPECT_EQ(pending().createEquip("axe")->m_saveInstanceId, 0);
}

// What a battle has brought is numbered anew for the game and for the report that goes again.
TEST_F(RecordHelperTest, aLateReportNamesAPieceAsTheGameDoes) {
    ASSERT_EQ(pending().createEquip("axe")->m_saveInstanceId, 0);
    const std::string report = JsonCreator::getStageWinReportJson(3);
    record().m_equipDataMap[0].m_infoId = "hat";
    pending().followRecord();
    std::map<int, EquipData> told;
    Reply(JsonCreator::getLateReportJson(report, false)).read("equipMap", told);
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told.begin()->first, pending().m_tmpEquipMap.begin()->first);
}

TEST_F(RecordHelperTest, unknownOnesAreNotStaged) {
    EXPECT_EQ(pending().createPlayerRole("nobody", -1)->m_saveInstanceId, -1);
    EXPECT_TRUE(pending().m_tmpCharacterEntMap.empty());
    EXPECT_EQ(pending().createAidRole("nobody"), nullptr);
    EXPECT_EQ(pending().createPolicyRole("nobody"), nullptr);
    EXPECT_EQ(pending().createEquip("nothing")->m_infoId, "nothing");
    step();
}

TEST_F(RecordHelperTest, nobodyIsOwnedTwice) {
    record().m_aidEntDataMap[8].m_infoId = "archer";
    record().m_aidEntDataMap[8].m_saveInstanceId = 8;
    record().setSaveAidEntDataInstanceSn(9);
    EXPECT_EQ(pending().createAidRole("archer"), &record().m_aidEntDataMap[8]);
    EXPECT_EQ(pending().m_tmpAidEntMap.at(8).m_infoId, "archer");
    pending().syncWithGameRecord();
    EXPECT_EQ(record().getSaveAidEntDataInstanceSn(), 9);
    EXPECT_EQ(record().m_aidEntDataMap.size(), 1u);

    record().m_aidEntDataMap.clear();
    const AidEntData& archer = *pending().createAidRole("archer");
    EXPECT_EQ(archer.m_saveInstanceId, 9);
    EXPECT_EQ(archer.m_saveSkillId, "shot");
    EXPECT_EQ(archer.m_starLevel, 3);
    EXPECT_EQ(pending().createAidRole("archer"), &archer);
    EXPECT_EQ(pending().createPolicyRole("smith")->m_saveInstanceId, 0);
    EXPECT_EQ(pending().createPolicyData("chart")->m_infoId, "chart");
}

TEST_F(RecordHelperTest, aBatchIsAppliedOnce) {
    pending().changeGold(7);
    pending().changeSilver(6);
    pending().changePetExp(3);
    EXPECT_EQ(pending().createMaterial("ore", 2), 2);
    EXPECT_EQ(pending().createMaterial("ore", 2), 4);
    pending().createItem("potion", 1);
    pending().createFragment("half", 1);
    pending().createPetGem("gem", 1);
    pending().createTreasureItem("box", 1);
    for (int i = 0; i < 2; ++i) {
        pending().syncWithGameRecord();
        EXPECT_EQ(record().m_saveGold, 7);
        EXPECT_EQ(record().m_saveCopper, 6);
        EXPECT_EQ(record().getOwnPetExp(), 3);
        EXPECT_EQ(record().getItemInfoItemCount("ore"), 4);
        EXPECT_EQ(record().getItemInfoItemCount("gem"), 1);
        EXPECT_EQ(record().getItemInfoItemCount("box"), 1);
    }
}

TEST_F(RecordHelperTest, theFirstChoiceSendsTheOthersAway) {
    CharacterEntInfo info;
    info.visual.EquipList = {"axe"};
    config().addCharacterEntInfo("Hero", info);
    const int chosen = pending().createPlayerRole("Hero", -1)->m_saveInstanceId;
    pending().createPlayerRole("Hero", -1);
    pending().setTmpPlayerName("Ann");
    pending().syncFirstChoosePlayerRoleToRecord(chosen);
    EXPECT_EQ(record().m_characterDataMap.size(), 1u);
    EXPECT_EQ(record().m_equipDataMap.size(), 1u);
    EXPECT_EQ(record().getPlayerName(), "Ann");

    pending().syncRoleEquip(chosen, {{CharacterEquipType::Hat, 44}});
    pending().syncRoleEquip(99, {{CharacterEquipType::Hat, 45}});
    EXPECT_EQ(record().m_characterDataMap.at(chosen).m_saveEquipInstanceIdMap.at(CharacterEquipType::Hat),
              44);
}

}  // namespace
}  // namespace Orvanta
