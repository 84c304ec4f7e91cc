/*
 * Small steps shared by the driver's phases and commands: putting work off to the next turn,
 * asking whether the town shows, and doing what the interface would otherwise do for a player.
 */
#include "testing/autoplay/DriverSteps.h"

#include "app/loading/LoadingUI.h"
#include "app/loading/TeamRaidLoadingUI.h"
#include "battle/world/drama/DramaManager.h"
#include "config/StageInfoConfigManager.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/scene/Scene.h"
#include "record/StageRecordManager.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

void inNextTurn(DriverStep step) {
    Node::scheduler().runOnMainThread(std::move(step));
}

// In the turn in which a battle is entered the town still runs.
bool standsInTown() {
    const MainTownScene* town = MainTownScene::getSelf();
    // A loading screen counts as showing while it has a parent.
    return town && town->isRunning() && !Director::instance().isSceneChangePending() &&
           !LoadingUI::getInstance()->getParent() && !TeamRaidLoadingUI::getInstance()->getParent();
}

void endDramaCommand(const std::string& command) {
    // The event is the command's name with an ending, so "testBuyEnergy" sends
    // "testBuyEnergy_end". The drama hears it after the current call has returned.
    inNextTurn([command] { DramaManager::getGlobalDramaManager()->onUserEvent(command + "_end"); });
}

void turnToChapterOf(const std::string& stage) {
    const int chapter = StageInfoConfigManager::getInstance()->findSectionIndexByStageName(stage);
    // A negative index means that no chapter has the stage, and the current chapter then stays.
    if (chapter >= 0) StageRecordManager::getInstance()->setCurSectionIdx(chapter);
}

void loadRewardArmature() {
    ArmatureDataManager::instance().addFile("UI/StageChoose/DituJiangli/DituJiangli.csb");
}

}  // namespace Orvanta
