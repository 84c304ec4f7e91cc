/*
 * Covers the tables behind game features: function unlocks, activities, tower floors, main
 * characters and gem levels. Records come from files written with put or from the setNw methods,
 * and the tests read them back through lookups or the config's maps. The unlock test also depends
 * on the player's progress in the StageRecordManager singleton, which has to be set before
 * remaining stages are computed.
 */
#include "config/tables/FeatureTables.h"

#include "config/ConfigTest.h"
#include "record/StageRecordManager.h"

using namespace Orvanta;
using testing::ElementsAre;

class FeatureTablesTest : public ConfigTest {
protected:
    // The singleton outlives the fixture, so it is deleted here to keep the stage set by one test
    // out of the next.
    ~FeatureTablesTest() override { StageRecordManager::deleteInstance(); }

    void unlockAt(FuncUIType type, const char* stage) {
        FuncUnlockData data;
        data.functionType = type;
        data.unlockStage = stage;
        config.setNwFuncUnlockInfo(data);
    }
};

TEST_F(FeatureTablesTest, StageThatOpensAFunction) {
    // Stage indexes count from zero and remaining is the index minus this 7. "stage12" gives 11
    // and 4 remaining, "stage5" gives 4 and -3 for a stage already passed.
    StageRecordManager::getInstance()->setMaxUnlockStageIdx(7);
    int remaining = 99;
    EXPECT_EQ(config.getFuncUnlockStageIdx(FuncUIType::Forge, remaining), 0);
    unlockAt(FuncUIType::Dhamma, "stage5");
    unlockAt(FuncUIType::Achievement, "stage1");
    unlockAt(FuncUIType::Forge, "stage12");
    EXPECT_EQ(config.getFuncUnlockStageIdx(FuncUIType::Achievement, remaining), 0);
    // Neither the function without a record nor the one opened by "stage1" touches the output
    // argument, so the 99 is still there.
    EXPECT_EQ(remaining, 99);
    EXPECT_EQ(config.getFuncUnlockStageIdx(FuncUIType::Forge, remaining), 11);
    EXPECT_EQ(remaining, 4);
    EXPECT_EQ(config.getFuncUnlockStageIdx(FuncUIType::Dhamma, remaining), 4);
    EXPECT_EQ(remaining, -3);
    // An empty stage on Dhamma also changes the answer for Forge, from 11 to -1.
    unlockAt(FuncUIType::Dhamma, "");
    EXPECT_EQ(config.getFuncUnlockStageIdx(FuncUIType::Forge, remaining), -1);
}

TEST_F(FeatureTablesTest, FunctionWithoutLevelOpensByItsStage) {
    // Both rows describe Policy. The second has a level but no stage and must not disturb the
    // first, so "stage3" remains with the level -1.
    put("data/unlock/unlockFunction.json",
        R"([{"functionType": 4, "unlockStage": "stage3"}, {"functionType": 4, "unlockLevel": 9}])");
    config.loadFuncUnlockInfo();
    const FuncUnlockData data = config.getFuncUnlockMap().at(FuncUIType::Policy);
    EXPECT_EQ(data.unlockStage, "stage3");
    EXPECT_EQ(data.unlockLevel, -1);
}

TEST_F(FeatureTablesTest, Activities) {
    // The second element reuses id 1 and is ignored. Inside extra, the children count whatever
    // their tag is called, so x and y give two entries. Attributes left out take defaults, such as
    // type 24 and cntTarget 1.
    put("data/activity/activity.xml", R"(<root>
        <a><basic id="1" title="first" remainDays="3"/><extra><x rewardIds="r1,r2"/><y cntTarget="5"/></extra></a>
        <b><basic id="1" title="second"/></b>
    </root>)");
    config.loadActivityConfig();
    const ActivityInfo& activity = config.m_activityConfigMap.at("1");
    EXPECT_EQ(activity.basic.title, "first");
    EXPECT_EQ(activity.basic.type, 24);
    ASSERT_EQ(activity.extras.size(), 2u);
    EXPECT_EQ(activity.extras[0].cntTarget, 1);
    EXPECT_THAT(activity.extras[0].rewardIds, ElementsAre("r1", "r2"));
    EXPECT_EQ(activity.extras[1].cntTarget, 5);
}

TEST_F(FeatureTablesTest, TowerFloorsAndMainCharacters) {
    // The two lists treat a gap differently: the texts keep an empty entry, while the numbers end
    // at it. Three reward ids therefore stand beside a single weight.
    put("data/pvpActivity/TowerFight.json",
        R"([{"floor": 2, "fight": 900, "rewardId": "a,,b", "weight": "1,,2"}])");
    config.loadTowerExtroInfo();
    EXPECT_THAT(config.m_towerRewardConfigMap.at(2).rewardIds, ElementsAre("a", "", "b"));
    EXPECT_THAT(config.m_towerRewardConfigMap.at(2).weights, ElementsAre(1));

    // The main characters come from this string parameter, so it has to be in place before
    // loadMainCharIdVec runs.
    config.m_commonStringParam.addParamByKey("charIdList", "c1,c2");
    config.loadMainCharIdVec();
    EXPECT_THAT(config.m_mainCharIdVec, ElementsAre("c1", "c2"));
}

TEST_F(FeatureTablesTest, GemOneLevelUp) {
    const auto add = [this](const char* id, int type, int level) {
        PetGemInfo gem;
        gem.gemType = type;
        gem.gemLevel = level;
        config.setNwPetGemInfo(id, gem);
    };
    add("a", 1, 1);
    add("b", 2, 2);
    add("c", 1, 2);
    // The first record of a gem id stays. Had this one replaced it, "c" would no longer be type 1,
    // level 2, and the search from "a" would find nothing.
    add("c", 9, 9);
    EXPECT_EQ(config.getNextLevGemInfoById("a"), &config.m_petGemInfoMap.at("c"));
    // Type 1 has no gem at level 3, and "x" below is not a gem at all. Both give null.
    EXPECT_EQ(config.getNextLevGemInfoById("c"), nullptr);
    EXPECT_EQ(config.getNextLevGemInfoById("x"), nullptr);
}
