#include "record/StageRecordManager.h"

#include "core/files/OctetsStream.h"
#include "record/RecordTest.h"
#include "server/WebServers.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {
namespace {

class StageRecordManagerTest : public RecordTest {
protected:
    void SetUp() override {
        RecordTest::SetUp();
        put("data/stage/sectionInfo.xml",
            "<r><info idx='0'><stage name='stage1' next='stage2,side1'/><stage name='stage2'/>"
            "<stage name='side1' type='1'/></info>"
            "<info idx='1'><stage name='stage3'/></info></r>");
        StageInfoConfigManager::getInstance()->loadSectionInfo();
        StageInfoConfigManager::getInstance()->getStageInfoByStageName("stage2")->simpleInfo.stageType =
            "coin";
    }
    void TearDown() override {
        FakeFighter::deleteInstance();
        RecordTest::TearDown();
    }

    static StageRecordManager& stages() { return *StageRecordManager::getInstance(); }

    static void win(const std::string& stageName) {
        pending().checkHasUnlockStageAndSection(stageName);
        pending().syncStageTmpInfo();
        RecordHelper::deleteInstance();
    }

    // With so many tasks still open.
    static StageRecordInfo& addStage(const std::string& stageName, int openTasks) {
        stages().unlockStage(stageName);
        StageRecordInfo& info = *stages().getStageRecodeInfoByStageId(stageName);
        for (int i = 0; i < 3; ++i) info.m_tasks[i].isComplete = i >= openTasks;
        return info;
    }
};

TEST_F(StageRecordManagerTest, eachDifficultyHasItsOwnRecords) {
    stages().setCurSectionDif(SectionDifficulty::Hard);
    stages().unlockStage("stage3");
    EXPECT_TRUE(stages().m_stageRecordInfos.contains("stage3_Hard"));
    EXPECT_TRUE(stages().checkStageIsUnlock("stage3"));
    EXPECT_FALSE(stages().checkStageIsUnlockWithDif("stage3", SectionDifficulty::Normal));
    EXPECT_FALSE(stages().checkStageIsPassWithDif("stage3", SectionDifficulty::Hard));
    stages().m_stageRecordInfos["stage3_Hard"].passLevel = 0;
    stages().unlockStage("stage3");
    EXPECT_TRUE(stages().checkStageIsPassWithDif("stage3", SectionDifficulty::Hard));

    stages().m_stageRecordInfos["stage3_Hard"].specialEventId = 0;
    EXPECT_EQ(stages().getStageInfoFileName("stage3", true), "stage3_Hard");
    EXPECT_EQ(stages().getStageInfoFileName("stage3", false), "specialEvent");
    stages().unlockDoor("stage3", "gate");
    EXPECT_EQ(stages().m_stageRecordInfos["stage3_Hard"].unlockDoor, std::vector<std::string>{"gate"});
}

TEST_F(StageRecordManagerTest, sectionsOpenOneAfterAnother) {
    EXPECT_EQ(stages().checkHasUnlockNextSection(), 1);
    stages().unlockSection(1);
    EXPECT_TRUE(stages().m_sectionFirstStageUnlockMarks.at("stage3"));
    EXPECT_EQ(stages().checkHasUnlockNextSection(), -1);
    stages().setCurSectionIdx(1);
    EXPECT_EQ(stages().checkHasUnlockNextSection(), -1);
    EXPECT_TRUE(stages().hasStageInCurSection("stage3"));
    EXPECT_FALSE(stages().hasStageInCurSection("stage1"));
    stages().removeSectionFirstStageUnlockStatus("stage3");
    stages().unlockSection(7);
    EXPECT_TRUE(stages().m_sectionFirstStageUnlockMarks.empty());
    EXPECT_EQ(stages().getMaxUnlockSectionIdx(), 7);

    EXPECT_EQ(stages().getNextStageName("stage1", 0), (std::vector<std::string>{"stage2", "side1"}));
    EXPECT_TRUE(stages().getNextStageName("stage1", -1).empty());
    EXPECT_TRUE(stages().checkStageIsMainRoad("stage3", -1));
    EXPECT_FALSE(stages().checkStageIsMainRoad("side1", 0));

    EXPECT_EQ(stages().getSectionTotalRewardStatus(4), (std::array{0, 0}));
    stages().setSectionRewardStatus(4, {1, 2, 3, 4, 5, 6});
    EXPECT_EQ(stages().getSectionRewardStatus(4)[5], 6);
}

TEST_F(StageRecordManagerTest, itsBytesBringItBack) {
    stages().setCurStageName("stage2");
    stages().setUnlockStageName({"stage2"});
    stages().setMaxUnlockStageIdx(2);
    stages().setContinuesWinCount(4);
    StageRecordInfo& info = addStage("stage2", 1);
    info.unlockDoor = {"gate"};
    info.getTreasureIds = {3, 4};
    info.passLevel = 2;
    OctetsStream stream;
    stages().saveToRecord(stream);

    StageRecordManager copy;
    copy.unlockStage("old");
    copy.loadFromeRecord(stream, 0, 0);
    EXPECT_EQ(stream.position(), stream.octets().size());
    EXPECT_EQ(copy.getCurStageName(), "stage2");
    EXPECT_EQ(copy.getUnlockStageName(), std::vector<std::string>{"stage2"});
    EXPECT_EQ(copy.getMaxUnlockStageIdx(), 2);
    EXPECT_EQ(copy.getContinuesWinCount(), 0);
    ASSERT_EQ(copy.m_stageRecordInfos.size(), 1u);
    const StageRecordInfo& loaded = copy.m_stageRecordInfos.at("stage2");
    EXPECT_EQ(loaded.unlockDoor, info.unlockDoor);
    EXPECT_EQ(loaded.getTreasureIds, info.getTreasureIds);
    EXPECT_EQ(loaded.passLevel, 2);
    EXPECT_TRUE(loaded.m_tasks.empty());

    isDebugMode = true;
    OctetsStream again;
    stages().saveToRecord(again);
    copy.loadFromeRecord(again, 0, 0);
    EXPECT_EQ(copy.getMaxUnlockSectionIdx(), 4);
    EXPECT_TRUE(copy.checkStageIsUnlock("stage50"));
    EXPECT_FALSE(copy.checkStageIsUnlock("stage51"));
}

TEST_F(StageRecordManagerTest, aWinUnlocksWhatFollows) {
    addStage("stage1", 0);
    win("stage1");
    EXPECT_EQ(stages().getUnlockStageName(), (std::vector<std::string>{"stage2", "side1"}));
    EXPECT_TRUE(stages().checkStageIsUnlock("stage2"));
    EXPECT_EQ(stages().getMaxUnlockStageIdx(), 1);
    EXPECT_EQ(stages().getContinuesWinCount(), 1);

    win("side1");
    EXPECT_TRUE(stages().getUnlockStageName().empty());
    EXPECT_EQ(stages().getUnlockSectionIdx(), -1);

    win("stage2");
    EXPECT_EQ(stages().getUnlockSectionIdx(), 1);
    EXPECT_EQ(stages().getMaxUnlockSectionIdx(), 1);
    EXPECT_TRUE(stages().checkStageIsUnlock("stage3"));

    // The last one of all, on the other difficulty.
    stages().setCurSectionIdx(1);
    stages().setCurSectionDif(SectionDifficulty::Hard);
    stages().setMaxHardUnlockSectionIdx(1);
    win("stage3");
    EXPECT_TRUE(stages().getUnlockStageName().empty());
    EXPECT_EQ(stages().getMaxUnlockStageIdx(), 2);
    EXPECT_EQ(stages().getContinuesWinCount(), 4);
}

TEST_F(StageRecordManagerTest, starsAreTasksDone) {
    struct Case {
        const char* stage;
        int openTasks, before;
        bool hasSession;
        int stars;
        bool isFirst, isFirstThreeStar;
    };
    for (const Case& c : std::vector<Case>{
             {"side1", 0, -1, true, 3, true, true},
             {"side1", 1, 0, true, 2, true, false},
             {"side1", 0, 2, true, 3, false, true},
             {"side1", 0, 3, true, 3, false, false},
             {"side1", 2, -1, false, 1, false, false},
             // The first stage and those for coins are won whole.
             {"stage1", 2, -1, true, 3, true, true},
             {"stage1", 2, -1, false, 1, false, false},
             {"stage2", 3, 1, true, 3, false, true},
         }) {
        StageRecordManager::deleteInstance();
        addStage(c.stage, c.openTasks).passLevel = c.before;
        const auto session = c.hasSession ? std::make_unique<StageGlobalInfoManager>() : nullptr;
        win(c.stage);
        EXPECT_EQ(stages().getStageRecodeInfoByStageId(c.stage)->passLevel, c.stars)
            << c.stage << c.openTasks;
        if (!session) continue;
        EXPECT_EQ(session->getIsFirstPass(), c.isFirst) << c.stage << c.openTasks;
        EXPECT_EQ(session->getIsFirstThreeStarPass(), c.isFirstThreeStar) << c.stage << c.openTasks;
    }
}

TEST_F(StageRecordManagerTest, thePlayTestUnlocksNothing) {
    addStage("stage1", 2);
    FakeFighter::getInstance()->m_faking = true;
    EXPECT_TRUE(pending().checkHasUnlockStageAndSection("stage1"));
    EXPECT_TRUE(pending().m_tmpUnlockStageNames.empty());
    EXPECT_EQ(pending().m_tmpStageRecordInfos.at("stage1").passLevel, 1);
    const StageGlobalInfoManager session;
    pending().checkHasUnlockStageAndSection("stage1");
    EXPECT_EQ(pending().m_tmpStageRecordInfos.at("stage1").passLevel, 3);
}

TEST_F(StageRecordManagerTest, modeThreeGivesAllStarsButNotOnTheTape) {
    put("faking_mode.txt", "trial");
    FakeFighter::deleteInstance();
    WebServers::getInstance()->setAccountName("ann#11");
    for (const char* guide : {"guide_completed", "guide_out_10"})
        GameRecord::getInstance()->setGuideStatus(guide, true);
    addStage("stage1", 2);
    for (const auto& [isTape, stars] : {std::pair{true, 1}, std::pair{false, 3}}) {
        FakeFighter::getInstance()->m_faking = isTape;
        pending().checkHasUnlockStageAndSection("stage1");
        EXPECT_EQ(pending().m_tmpStageRecordInfos.at("stage1").passLevel, stars);
    }
}

TEST_F(StageRecordManagerTest, aWonStageHasAStarHoweverManyTasksItHas) {
    addStage("side1", 3).m_tasks[3].isComplete = false;
    win("side1");
    EXPECT_EQ(stages().getStageRecodeInfoByStageId("side1")->passLevel, 1);
}

TEST_F(StageRecordManagerTest, aWonStageWithoutRecordGetsOne) {
    win("side1");
    EXPECT_EQ(stages().getStageRecodeInfoByStageId("side1")->passLevel, 3);
}

}  // namespace
}  // namespace Orvanta
