/*
 * Loads a small chapter file and checks how chapters are looked up, how data from the network is
 * merged into them, and which stage info a name leads to. SetUp fills the chapter table before
 * each test. What the manager answers also depends on the order of calls, since merged chapters
 * and rewards are kept as they were first settled, and on the stage record, which holds the
 * difficulty and the opened doors.
 */
#include "config/StageInfoConfigManager.h"

#include <gmock/gmock.h>

#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "support/FilesTest.h"

using namespace Orvanta;
using testing::ElementsAre;

class StageInfoConfigManagerTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        put("data/stage/sectionInfo.xml", R"(<root>
            <first idx="0" name="One" uiName="Chapter one" rewardIds1="a" rewardIds3="c">
                <stage name=""/><stage name="stage1" next="stage2,stage3"/><stage name="stage1" type="1"/>
            </first>
            <other idx="5"/>
            <info idx="1"><stage name="stage2"/></info>
            <info><stage name="hidden"/></info>
        </root>)");
        stages.loadSectionInfo();
    }
    // Difficulty and opened doors are kept in a singleton and would otherwise carry over into the
    // next test.
    ~StageInfoConfigManagerTest() override { StageRecordManager::deleteInstance(); }

    StageInfoConfigManager stages;
};

TEST_F(StageInfoConfigManagerTest, ChaptersAndTheirStages) {
    EXPECT_EQ(stages.getSectionCount(), 3);
    // Not a count of the stage elements, of which the file has only five.
    EXPECT_EQ(stages.getTotalSectionStageCount(), 30);
    EXPECT_EQ(stages.getSectionInfoBySectionIdx(5), nullptr);
    // The stage with the empty name comes first in the file and is passed over.
    EXPECT_EQ(stages.getSectionInfoBySectionIdx(0)->firstStageName, "stage1");
    // "stage1" is listed twice in this chapter; the later entry with type 1 decides and takes it
    // off the main road.
    EXPECT_FALSE(stages.checkStageIsMainRoad("stage1", 0));
    EXPECT_TRUE(stages.checkStageIsMainRoad("stage2", 1));
    EXPECT_EQ(stages.findSectionIndexByStageName("stage2"), 1);
    // The chapter that holds this stage has no idx, so the search does not find it.
    EXPECT_EQ(stages.findSectionIndexByStageName("hidden"), -1);
}

TEST_F(StageInfoConfigManagerTest, OnlineChapterIsMergedOnce) {
    // Asks for the chapter before the network data arrives, to show that the merge still happens
    // afterwards.
    stages.getSectionInfoBySectionIdx(0);
    SectionInfo online;
    online.name = "New";
    online.uiName = "x";
    online.rewardIds1 = {"b"};
    online.totalRewardsStar = 9;
    stages.setNetworkSectionInfos({{0, online}});
    const SectionInfo& section = *stages.getSectionInfoBySectionIdx(0);
    // The merge takes the name and the reward list that is filled. The display name, the star
    // total and the third reward list, which is empty online, stay as the file had them.
    EXPECT_EQ(section.name, "New");
    EXPECT_EQ(section.uiName, "Chapter one");
    EXPECT_THAT(section.rewardIds1, ElementsAre("b"));
    EXPECT_THAT(section.rewardIds3, ElementsAre("c"));
    EXPECT_EQ(section.totalRewardsStar, 0);
    EXPECT_EQ(section.firstStageName, "stage1");

    // The chapter was already merged, so a second delivery changes nothing.
    online.name = "Newer";
    stages.setNetworkSectionInfos({{0, online}});
    EXPECT_EQ(stages.getSectionInfoBySectionIdx(0)->name, "New");
}

TEST_F(StageInfoConfigManagerTest, PreRewardsStayAsFirstAsked) {
    NetworkStageInfo online;
    online.winRewards1 = {"a"};
    online.winRewardProbs1 = {0.5f};
    online.extraPassReward = {"b"};
    stages.addNetworkStageInfo("stage1", online);
    EXPECT_THAT(stages.getStagePreRewards("stage1")->winRewards1, ElementsAre("a"));
    EXPECT_THAT(stages.getStagePreRewards("stage1")->winRewardProbs1, ElementsAre(0.5f));
    EXPECT_THAT(stages.getStagePreRewards("stage1")->extraPassReward, ElementsAre("b"));

    // Asking before the network data has come settles the answer: the empty rewards stay even
    // after the data is added.
    EXPECT_TRUE(stages.getStagePreRewards("stage2")->winRewards1.empty());
    stages.addNetworkStageInfo("stage2", online);
    EXPECT_TRUE(stages.getStagePreRewards("stage2")->winRewards1.empty());
}

TEST_F(StageInfoConfigManagerTest, AHardStageHasAFileOfItsOwn) {
    const StageInfo* usual = stages.getStageInfoByStageName("stage1", true);
    // The difficulty only counts when the second argument is true; the name then leads to the same
    // object as "stage1_Hard".
    StageRecordManager::getInstance()->setCurSectionDif(SectionDifficulty::Hard);
    const StageInfo* hard = stages.getStageInfoByStageName("stage1", true);
    EXPECT_NE(hard, usual);
    EXPECT_EQ(hard, stages.getStageInfoByStageName("stage1_Hard"));
    EXPECT_EQ(usual, stages.getStageInfoByStageName("stage1")) << "only a chapter goes by its difficulty";
}

TEST_F(StageInfoConfigManagerTest, ADoorThatOnePlayerOpenedIsHiddenFromTheNext) {
    put("data/stage/stage1.xml", R"(<stage><door><info name="cave" isHide="yes"/></door></stage>)");
    StageRecordManager::getInstance()->unlockDoor("stage1", "cave");
    const StageInfo* stage = stages.getStageInfoByStageName("stage1");
    EXPECT_FALSE(stage->door.at("cave").isHide);

    // After a change of player the manager must return the same object, because a session may
    // still hold the pointer. The door is hidden again in place, so the old pointer sees it too.
    GameRecord::clearAll();
    EXPECT_EQ(stages.getStageInfoByStageName("stage1"), stage) << "a session may still know it";
    EXPECT_TRUE(stage->door.at("cave").isHide);
}
