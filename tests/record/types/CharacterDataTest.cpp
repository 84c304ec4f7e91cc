#include "record/types/CharacterData.h"

#include <limits>

#include "config/ConfigDataManager.h"
#include "core/files/OctetsStream.h"
#include "record/GameRecord.h"
#include "server/pending/WaitingProgress.h"

namespace Orvanta {
namespace {

class CharacterDataTest : public testing::Test {
protected:
    CharacterDataTest() {
        for (int level = 1; level <= 5; ++level) {
            ConfigDataManager::getInstance()->setNwCharExpInfo(level, level * 10);
        }
    }
    ~CharacterDataTest() override {
        GameRecord::deleteInstance();
        ConfigDataManager::deleteInstance();
    }

    static CharacterData character(int level, int exp) {
        CharacterData character;
        character.m_saveLevel = level;
        character.m_saveExp = exp;
        return character;
    }
};

TEST_F(CharacterDataTest, experienceLiftsItNoHigherThanItsTeam) {
    struct Case {
        int level, exp, gained, teamLevel;
        int newLevel, newExp, levels;
        bool capped;
    };
    constexpr int kMost = std::numeric_limits<int>::max();
    for (const Case& c : std::vector<Case>{
             {1, 0, 5, 9, 1, 5, 0, false},
             {1, 0, 31, 9, 3, 1, 2, false},
             {2, 25, 0, 9, 3, 5, 1, false},
             {1, 0, 100, 3, 3, 29, 2, true},
             // Beyond the table the experience is kept.
             {5, 0, 70, 9, 6, 20, 1, false},
             {7, 20, 5, 9, 7, 25, 0, false},
             {7, 20, 5, 7, 7, 25, 0, false},
             {7, kMost, 5, 9, 7, kMost, 0, false},
         }) {
        GameRecord::getInstance()->m_teamLevel = c.teamLevel;
        CharacterData hero = character(c.level, c.exp);
        bool capped = !c.capped;
        EXPECT_EQ(hero.addExp(c.gained, capped), c.levels);
        EXPECT_EQ(hero.m_saveLevel, c.newLevel);
        EXPECT_EQ(hero.m_saveExp, c.newExp);
        EXPECT_EQ(capped, c.capped);
    }
}

TEST_F(CharacterDataTest, theBarIsEmptyWithoutANextLevel) {
    EXPECT_FLOAT_EQ(character(2, 5).getLevelExpPercentage(), 0.25f);
    EXPECT_EQ(character(2, 5).getNeedExpToLevelUp(), 15);
    EXPECT_EQ(character(9, 5).getLevelExpPercentage(), 0);
    EXPECT_EQ(character(9, 5).getNeedExpToLevelUp(), 0);
}

TEST_F(CharacterDataTest, theHighestLevelWaitsForTheServer) {
    GameRecord* record = GameRecord::getInstance();
    CharacterData hero;
    hero.m_power = 700;
    hero.setCurLevel(4);
    hero.setCurLevel(3);
    EXPECT_EQ(record->statistics_maxCharLevel, 4);
    EXPECT_EQ(record->statistics_maxCharPower, 700);
    EXPECT_EQ(WaitingProgress::getInstance()->m_tmpCacheStatisticsMap.at("statistics_maxCharLevel"), 4);

    hero.m_infoId = CharacterData::kPlaceholderId;
    hero.m_power = 900;
    hero.setCurLevel(5);
    EXPECT_EQ(record->statistics_maxCharPower, 700);
}

TEST_F(CharacterDataTest, slotsAreFilledOnceAndChangedWithTheirWearer) {
    EquipData& axe = GameRecord::getInstance()->m_equipDataMap[8];
    CharacterData hero;
    hero.m_saveInstanceId = 3;
    hero.setSaveEquipData(CharacterEquipType::Body, 7);
    hero.setSaveEquipData(CharacterEquipType::Body, 9);
    EXPECT_EQ(hero.m_saveEquipInstanceIdMap.at(CharacterEquipType::Body), 7);
    hero.changeSaveEquipData(CharacterEquipType::Body, 8);
    EXPECT_EQ(hero.m_saveEquipInstanceIdMap.at(CharacterEquipType::Body), 8);
    EXPECT_EQ(axe.m_equipCharInstanceId, 3);

    hero.setSaveSkillData("a", 1);
    hero.setSaveSkillData("b", 1);
    hero.setSaveSkillData("a", 5);
    EXPECT_EQ(hero.m_saveSkillMap, (std::vector<std::pair<std::string, int>>{{"a", 5}, {"b", 1}}));
    EXPECT_EQ(hero.getSkillLevelById("c"), -1);

    hero.setSavePolicyData(1, 2, 3);
    hero.clearPolicyContentDataMap(-1);
}

TEST_F(CharacterDataTest, itsBytesBringItBack) {
    CharacterData hero = character(3, 4);
    hero.m_infoId = "hero";
    hero.m_saveEquipInstanceIdMap = {{CharacterEquipType::Hat, 5}};
    hero.m_saveSkillMap = {{"b", 2}, {"a", 1}};
    hero.m_saveColorMap = {{1, LogicColorType::Blue}};
    hero.m_saveUsePolicyDataInstanceIds = {1, 2, 3};
    hero.m_savePolicyContentDataMaps[2] = {{4, 5}};
    hero.m_savePolicyContentIdx = 2;
    hero.m_power = 5;
    OctetsStream stream;
    hero.saveToRecord(stream);

    CharacterData copy;
    copy.m_saveSkillMap = {{"old", 1}};
    copy.loadFromeRecord(stream, 0, 0);
    EXPECT_EQ(stream.position(), stream.octets().size());
    EXPECT_EQ(copy.m_infoId, "hero");
    EXPECT_EQ(copy.m_saveLevel, 3);
    EXPECT_EQ(copy.m_saveEquipInstanceIdMap, hero.m_saveEquipInstanceIdMap);
    EXPECT_EQ(copy.m_saveSkillMap, hero.m_saveSkillMap);
    EXPECT_EQ(copy.m_saveColorMap, hero.m_saveColorMap);
    EXPECT_EQ(copy.m_saveUsePolicyDataInstanceIds, hero.m_saveUsePolicyDataInstanceIds);
    EXPECT_EQ(copy.m_savePolicyContentDataMaps, hero.m_savePolicyContentDataMaps);
    EXPECT_EQ(copy.m_savePolicyContentIdx, 2);
    EXPECT_EQ(copy.m_power, CharacterData().m_power);

    // The same with a fourth chart.
    std::string bytes(stream.octets().bytes());
    using namespace std::string_literals;
    const std::string charts = "\3\0\0\0\1\0\0\0\2\0\0\0"s;
    for (const char count : {'\4', '\xff'}) {
        bytes[stream.octets().bytes().find(charts)] = count;
        EXPECT_THROW(copy.loadFromeRecord(*std::make_unique<OctetsStream>(Octets(bytes)), 0, 0), StreamEnd);
    }
}

}  // namespace
}  // namespace Orvanta
