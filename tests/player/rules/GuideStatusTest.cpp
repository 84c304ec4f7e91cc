#include "player/rules/GuideStatus.h"

#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "support/EngineTest.h"

namespace Orvanta {

using GuideStatusTest = EngineTest;

TEST_F(GuideStatusTest, TheTutorialEndsTwelveStagesOnAtTheLatest) {
    GameRecord::deleteInstance();
    const auto& steps = GameRecord::getInstance()->m_guideStatusMap;
    for (const auto& [stage, isOver] : {std::pair{11, false}, {12, true}}) {
        StageRecordManager::getInstance()->setMaxUnlockStageIdx(stage);
        checkCompleteGuideStatus();
        EXPECT_EQ(steps.contains("guide_completed"), isOver) << stage;
    }
    StageRecordManager::deleteInstance();
}

}  // namespace Orvanta
