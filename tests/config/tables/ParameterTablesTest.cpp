/*
 * Checks the small lookup tables: formula and text parameters, icon placement, experience per
 * level, skill stages and entity groups. Their main differences lie in which of two equal keys
 * survives and in what a missing key returns, and the tests pin down both. Parameters keep the
 * later value, while icons and experience rows keep the first one loaded.
 */
#include "config/tables/ParameterTables.h"

#include "config/ConfigTest.h"

using namespace Orvanta;

class ParameterTablesTest : public ConfigTest {};

TEST_F(ParameterTablesTest, LaterValueOfAParameterWins) {
    // The second "a" wins and its text is read as a number. "b" exists without a value and counts
    // as 0, whereas the unknown "c" returns the caller's fallback of 9.
    put("data/common/commonFloatFactor.json",
        R"([{"id": "a", "value": 1}, {"id": "a", "value": "2.5"}, {"id": "b"}])");
    // A number in the text table is turned into text, so the later 7 is read back as "7".
    put("data/common/commonStringFactor.json", R"([{"id": "a", "value": "x"}, {"id": "a", "value": 7}])");
    config.loadFormulaParam();
    config.loadCommonStringParam();
    EXPECT_EQ(getFormulaParam("a", 9), 2.5f);
    EXPECT_EQ(getFormulaParam("b", 9), 0);
    EXPECT_EQ(getFormulaParam("c", 9), 9);
    EXPECT_EQ(getStringParam("a"), "7");
    EXPECT_EQ(getStringParam("c"), "");
}

TEST_F(ParameterTablesTest, EveryIconHasAPlace) {
    // Only CellConfig elements are read, so the scale of 3 on Other has no effect. The first "a"
    // stays, and its missing attributes become scale 1 and anchor 0.5.
    put("data/common/CellConfig.xml",
        "<r>\r\n<CellConfig Path='a' ScaleX='0.8' AnchorY='0'/><Other Path='b' ScaleX='3'/>"
        "<CellConfig Path='a' ScaleX='7'/></r>");
    config.loadCellConfig();
    const CellConfigInfo& a = *config.getCellConfigInfo("a");
    EXPECT_EQ(a.ScaleX, 0.8f);
    EXPECT_EQ(a.ScaleY, 1);
    EXPECT_EQ(a.AnchorX, 0.5f);
    EXPECT_EQ(a.AnchorY, 0);
    // An unknown path gets an entry with default values. That entry is stored, so the second
    // request returns the same pointer.
    CellConfigInfo* b = config.getCellConfigInfo("b");
    EXPECT_EQ(b->Path, "b");
    EXPECT_EQ(b->ScaleX, 1);
    EXPECT_EQ(config.getCellConfigInfo("b"), b);
}

TEST_F(ParameterTablesTest, ExperienceOfALevel) {
    // Of two rows for one level the first is kept, giving 10. An online value does replace it
    // later. A level without a row gives -1, as does the character table, which was not loaded.
    put("data/teamGrow/teamExp.json", R"([{"level": 1, "exp": 10}, {"level": 1, "exp": 20}])");
    put("data/vip/vipExp.json", R"([{"Level": 2, "needExp": 30}])");
    config.loadTeamGrowExp();
    config.loadVipGrowExp();
    EXPECT_EQ(config.getTeamGrowExpByLevel(1), 10);
    EXPECT_EQ(config.getTeamGrowExpByLevel(2), -1);
    EXPECT_EQ(config.getVipGrowExpByLevel(2), 30);
    EXPECT_EQ(config.getCharGrowExpByLevel(1), -1);
    config.setNwTeamExpInfo(1, 40);
    EXPECT_EQ(config.getTeamGrowExpByLevel(1), 40);
}

TEST_F(ParameterTablesTest, SkillsWithoutStagesTakeTheCommonOnes) {
    // With no stages for the skill and no common ones, the index is 0 and the ratio 1, which
    // leaves a product unchanged.
    EXPECT_EQ(config.getSkillAdvanceSingleData("s", 1), nullptr);
    EXPECT_EQ(config.getStageIdxWithCurSkillLevel("s", 1), 0);
    EXPECT_EQ(config.getSkillAdvancePerAddRatio("s", 1), 1);

    // The inner keys are the levels at which a stage begins. "other" has no entry and must fall
    // back to "ads_common".
    config.setNwSkillAdvanceDataMap(
        {{"s", {{1, {"", 2}}, {10, {"", 3}}, {20, {"", 4}}}}, {"ads_common", {{5, {"", 5}}}}});
    struct Case {
        const char* skill;
        int level;
        int stage;
        float ratio;
    };
    // Level 0 lies before the first stage and gives -1 with the neutral ratio 1. Level 15 is still
    // in the stage that began at 10, while level 20 already counts as the next one. "other" at
    // level 9 uses the common stage from 5.
    for (const auto& [skill, level, stage, ratio] :
         {Case{"s", 0, -1, 1}, Case{"s", 15, 1, 3}, Case{"s", 20, 2, 4}, Case{"other", 9, 0, 5}}) {
        EXPECT_EQ(config.getStageIdxWithCurSkillLevel(skill, level), stage) << skill << level;
        EXPECT_EQ(config.getSkillAdvancePerAddRatio(skill, level), ratio) << skill << level;
    }
    // This lookup needs the exact starting level. Level 11 gives null although the stage from
    // level 10 applies to it.
    EXPECT_EQ(config.getSkillAdvanceSingleData("s", 10)->perLevAddRatio, 3);
    EXPECT_EQ(config.getSkillAdvanceSingleData("s", 11), nullptr);
}

TEST_F(ParameterTablesTest, GroupsOfEntitiesKnowTheirName) {
    // Both groups have the same name. Whatever entities the stored record holds, they must carry
    // that name as groupId.
    put("data/entityGroup/entityGroup.xml",
        "<r><g name='pack'><param id='wolf'/></g><g name='pack'><param id='bear'/></g></r>");
    config.loadEntityParamGroup();
    const EntityParams& pack = config.m_entityParamsMap.at("pack");
    EXPECT_EQ(pack.name, "pack");
    for (const AddEntityParam& entity : pack.entities) EXPECT_EQ(entity.groupId, "pack");
}
