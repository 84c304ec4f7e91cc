#include <gmock/gmock.h>

#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/StageTaskType.h"
#include "stages/session/CurrentStage.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using namespace StageTaskType;
using Session = StageGlobalInfoManager;

constexpr char kStage[] = "stage2";

class StageTaskRules : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        missions().loadCommonTask();
        missions().loadTaskDesc();
        StageRecordManager::getInstance()->unlockStage(kStage);
        Session::renew()->setStageName(kStage);
        for (const int type : {kPass, kKills, kCombo, kNoItem})
            stage.totalTask[type] = {.m_type = type, .m_countTarget = 5};
    }
    void TearDown() override {
        Session::renew();
        GameRecord::clearAll();
        EngineTest::TearDown();
    }

    static MissionManager& missions() { return *MissionManager::getInstance(); }
    static StageTaskRecord& task(int slot) {
        return StageRecordManager::getInstance()->getStageRecodeInfoByStageId(kStage)->m_tasks[slot];
    }
    void draw() { missions().prepareStageTasks(kStage, stage); }

    StageInfo stage;
};

TEST_F(StageTaskRules, EachTaskHasItsOwnTest) {
    struct Case {
        int type;
        bool needsWin;
        void (*spoil)(Session&);
    };
    for (const Case& one :
         std::vector<Case>{{kNoAid, true, [](Session& s) { s.m_assistSkillUses = 1; }},
                           {kKills, false, [](Session& s) { s.m_totalKills = 4; }},
                           {kNoDebuff, true, [](Session& s) { s.m_debuffsTaken = 1; }},
                           {kNoHit, true, [](Session& s) { s.m_trapHitsTaken = 1; }},
                           {kCombo, false, [](Session& s) { s.m_bestCombo = 4; }},
                           {kHealthLeft, true, [](Session& s) { s.m_hpRatioAtVictory = 0.049f; }},
                           {kNoRevival, true, [](Session& s) { s.m_revivals = 1; }},
                           {kJob, true, [](Session& s) { s.m_playerJobType = 6; }},
                           {kTime, true, [](Session& s) { s.updateStageUseTime(0.2f); }},
                           {kNothingBroken, true, [](Session& s) { s.m_signsDestroyed = 1; }},
                           {kNoItem, true, [](Session& s) { s.m_itemUses = 1; }},
                           {kNoBurst, true, [](Session& s) { s.m_ultimateUses = 1; }},
                           {kPass, true, [](Session& s) { s.setIsStageSuccess(false); }}}) {
        const auto isDone = [&](bool isWon, bool isSpoiled) {
            Session& session = *Session::renew();
            session.m_totalKills = session.m_bestCombo = session.m_playerJobType = 5;
            session.updateStageUseTime(5.9f);
            session.setIsStageSuccess(isWon);
            if (isSpoiled) one.spoil(session);
            task(1) = {
                .type = one.type, .isComplete = false, .mission = {.m_type = one.type, .m_countTarget = 5}};
            missions().checkStageTaskIsComplete(kStage);
            return task(1).isComplete;
        };
        EXPECT_TRUE(isDone(true, false)) << one.type;
        EXPECT_FALSE(isDone(true, true)) << one.type;
        EXPECT_EQ(isDone(false, false), !one.needsWin) << one.type;
    }
}

TEST_F(StageTaskRules, TargetsFollowTheLevelBetweenTenAndForty) {
    GameRecord& record = *GameRecord::getInstance();
    record.setCurRoleId(1, StageType::Normal, 0);
    struct Case {
        int type, level, lowest, highest;
    };
    for (const Case& one : std::vector<Case>{{kKills, 5, 10, 14},
                                             {kKills, 25, 13, 17},
                                             {kKills, 60, 16, 20},
                                             {kTime, 10, 16, 20},
                                             {kTime, 40, 10, 14},
                                             {kJob, 25, 3, 3}}) {
        record.m_characterDataMap[1].m_saveLevel = one.level;
        std::set<int> targets;
        for (int draws = 0; draws < 100; ++draws) {
            Mission mission{.m_type = one.type, .m_countTarget = 3, .target_cnt_a = 10, .target_cnt_b = 20};
            mission.generateParam();
            targets.insert(mission.m_countTarget);
        }
        EXPECT_EQ(std::pair(*targets.begin(), *targets.rbegin()), std::pair(one.lowest, one.highest))
            << one.type << " at " << one.level;
    }
}

TEST_F(StageTaskRules, CommonTasksNeverRepeatAndASlotWithoutACandidateCostsNoStar) {
    stage.taskConfig[1] = {.randomList = {kKills}};
    for (int slot = 2; slot <= 5; ++slot) stage.taskConfig[slot] = {.commonProbability = 1, .hasTask = true};
    stage.taskConfig[6] = {.randomList = {kJob}, .hasTask = true};
    stage.taskConfig[7] = {.randomList = {kCombo}, .hasTask = true};
    stage.totalTask[kCombo].weight = 0;
    draw();
    EXPECT_EQ(task(1).type, kPass);
    EXPECT_THAT((std::vector{task(2).type, task(3).type}), testing::UnorderedElementsAre(kNoAid, kNoBurst));
    for (const int slot : {4, 5, 6, 7}) EXPECT_TRUE(task(slot).isComplete && !task(slot).hasMission) << slot;
}

TEST_F(StageTaskRules, AChainIsDrawnOnceAndSkipsWhatTheTableLacks) {
    stage.taskConfig[2] = {.seqList = {kKills, kJob, kCombo}, .hasTask = true, .isMain = true};
    draw();
    draw();
    stageSession().m_totalKills = 5;
    missions().checkStageTaskIsComplete(kStage);
    EXPECT_EQ(task(2).type, kCombo);
    EXPECT_FALSE(task(2).isComplete);
    stageSession().m_bestCombo = 5;
    missions().checkStageTaskIsComplete(kStage);
    EXPECT_TRUE(task(2).isComplete);
}

TEST_F(StageTaskRules, AStageWithoutARecordHasNoTasks) {
    stage.taskConfig[1] = {};
    stageSession().setStageName("tower");
    missions().prepareStageTasks("tower", stage);
    missions().checkStageTaskIsComplete("tower");
    missions().stageTaskFinish(1);
    missions().stageTaskFailed(1);
    missions().changeStageTask(1, kKills, 1, 1, 1, "");
    EXPECT_EQ(StageRecordManager::getInstance()->getStageRecodeInfoByStageId("tower"), nullptr);
}

}  // namespace
}  // namespace Orvanta
