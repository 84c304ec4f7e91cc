#pragma once

#include "journeys/support/BattleJourney.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "stages/chapters/StageChoose.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

// The veteran in one of the small stages that belong to no chapter.
class Drill : public BattleJourney {
protected:
    static constexpr int kNeverWon = -1;

    static GameRecord& record() { return *GameRecord::getInstance(); }

    void begin(const std::string& stageName, int stars = kNeverWon, const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            player["recordInfos"][stageName] =
                ValueMap{{"stageName", stageName}, {"enterCount", 0}, {"passLevel", stars}, {"eventId", -1}};
            if (prepare) prepare(player);
        });
        enterStage(stageName);
    }

    // One task for each flag, which tells whether it is done.
    static void setTasks(const std::string& stageName, const std::vector<bool>& areDone) {
        auto& tasks = StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stageName)->m_tasks;
        tasks.clear();
        for (const bool isDone : areDone)
            tasks[static_cast<int>(tasks.size()) + 1] = {
                .isComplete = isDone, .hasMission = true, .isAutoUpdate = false};
    }

    // Only now: the town would have begun its own guides.
    static void goBackIntoTheTutorial() {
        record().m_guideStatusMap.erase("guide_completed");
        StageRecordManager::getInstance()->setMaxUnlockStageIdx(2);
    }

    static bool isOnMap() { return StageChoose::getInstance() && StageChoose::getInstance()->isRunning(); }
    static bool isInTown() { return MainTownScene::getSelf() && MainTownScene::getSelf()->isRunning(); }
};

}  // namespace Orvanta
