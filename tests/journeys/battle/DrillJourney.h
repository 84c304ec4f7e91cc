/*
 * Logs the veteran in with a prepared record of one stage and then enters that stage. The login
 * and the entry are separate steps, so that beginWithTasks can draw the stage's tasks between
 * them.
 */
#pragma once

#include "config/StageInfoConfigManager.h"
#include "features/activities/missions/MissionManager.h"
#include "journeys/support/Battle.h"
#include "stages/chapters/StageChoose.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

// The veteran in one of the small stages that belong to no chapter.
class DrillJourney : public Journey {
public:
    // Goes into the record's passLevel unchanged, where a test may put a number of stars instead.
    static constexpr int kNeverWon = -1;

    void begin(const std::string& stageName, int stars = kNeverWon, const Preparation& prepare = nullptr) {
        enterWithStage(stageName, stars, prepare);
        enterStage(stageName);
    }

    // With the tasks that the stage's window would draw.
    void beginWithTasks(const std::string& stageName, int stars = kNeverWon) {
        enterWithStage(stageName, stars);
        // Must follow the login, which brings the record, and precede the entry into the stage.
        MissionManager::getInstance()->prepareStageTasks(
            stageName, *StageInfoConfigManager::getInstance()->getStageInfoByStageName(stageName));
        enterStage(stageName);
    }

    // The instance alone does not tell that the map is on the screen, so it is asked whether it
    // runs.
    static bool isOnMap() { return StageChoose::getInstance() && StageChoose::getInstance()->isRunning(); }
    static bool isInTown() { return MainTownScene::getSelf() && MainTownScene::getSelf()->isRunning(); }

private:
    void enterWithStage(const std::string& stageName, int stars, const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            player["recordInfos"][stageName] =
                ValueMap{{"stageName", stageName}, {"enterCount", 0}, {"passLevel", stars}, {"eventId", -1}};
            // Comes after the stage's record has been written, so a preparation can still change
            // that as well.
            if (prepare) prepare(player);
        });
    }
};

}  // namespace Orvanta
