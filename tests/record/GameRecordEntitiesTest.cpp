#include "record/RecordTest.h"

namespace Orvanta {
namespace {

class GameRecordEntitiesTest : public RecordTest {};

TEST_F(GameRecordEntitiesTest, whoIsThereStays) {
    CharacterData hero;
    hero.m_saveInstanceId = 4;
    hero.m_infoId = "Hero";
    record().addCharDataToMap(hero);
    hero.m_infoId = "Other";
    record().addCharDataToMap(hero);
    EXPECT_TRUE(record().isRepeatPlayerRole("Hero"));
    EXPECT_FALSE(record().isRepeatPlayerRole("Other"));
    EXPECT_FALSE(record().isRepeatAidRole("Hero"));

    EquipData axe;
    axe.m_saveInstanceId = 6;
    record().setSaveEquipDataInstanceSn(50);
    record().addEquipDataToMap(axe);
    EXPECT_EQ(record().getSaveEquipDataInstanceSn(), 7);
    EXPECT_EQ(record().getEquipDataByInstanceId(6)->m_saveInstanceId, 6);
    EXPECT_EQ(record().getEquipDataByInstanceId(-1), nullptr);
    record().removeEquipDataFromMapByInstanceId(6);
    EXPECT_EQ(record().getEquipDataByInstanceId(6), nullptr);
}

TEST_F(GameRecordEntitiesTest, aCharacterLeavesWithAllThatIsIts) {
    record().m_characterDataMap[12].m_saveEquipInstanceIdMap[CharacterEquipType::Hat] = 1;
    record().m_equipDataMap[1].m_equipCharInstanceId = 12;
    record().m_equipDataMap[2];
    record().m_aidEntDataMap[1].m_saveRelatedInstanceId = 12;
    record().m_aidEntDataMap[2].m_saveRelatedInstanceId = 13;
    record().m_policyEntDataMap[1].m_saveRelatedInstanceId = 12;
    record().m_forgeEntDataMap[1].m_saveRelatedInstanceId = 12;
    EXPECT_EQ(getEquipEquipedCharInstance(1), 12);
    record().removeCharDataFromMapByInstanceId(12);
    EXPECT_EQ(getEquipEquipedCharInstance(1), -1);
    EXPECT_TRUE(record().m_characterDataMap.empty());
    EXPECT_EQ(record().m_equipDataMap.size(), 1u);
    EXPECT_EQ(record().m_aidEntDataMap.size(), 1u);
    EXPECT_TRUE(record().m_policyEntDataMap.empty());
    EXPECT_TRUE(record().m_forgeEntDataMap.empty());
}

TEST_F(GameRecordEntitiesTest, reloadedCharactersAreRepaired) {
    CharacterEntInfo hero;
    hero.Id = "hero";
    hero.burst.SkillId = "burst";
    ConfigDataManager::getInstance()->addCharacterEntInfo("hero", hero);
    CharacterData& character = record().m_characterDataMap[7];
    character.m_infoId = "hero";
    character.m_saveSkillMap = {{"burst", 1}, {"slash", 2}, {"kick", 3}};
    character.m_saveEquipInstanceIdMap = {
        {CharacterEquipType(0), 1}, {CharacterEquipType(1), 2}, {CharacterEquipType(2), 99}};
    record().m_equipDataMap[1];
    record().m_equipDataMap[2].m_equipCharInstanceId = 5;
    localFixedRecord();
    using Skills = std::vector<std::pair<std::string, int>>;
    EXPECT_EQ(character.m_saveSkillMap, (Skills{{"kick", 3}, {"slash", 2}, {"burst", 1}}));
    EXPECT_EQ(record().m_equipDataMap[1].m_equipCharInstanceId, 7);
    EXPECT_EQ(record().m_equipDataMap[2].m_equipCharInstanceId, 5);
    EXPECT_EQ(record().m_equipDataMap.size(), 2u);
}

}  // namespace
}  // namespace Orvanta
