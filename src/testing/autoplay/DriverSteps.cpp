#include "testing/autoplay/DriverSteps.h"

#include "battle/world/drama/DramaManager.h"
#include "engine/armature/ArmatureDataManager.h"

namespace Orvanta {

void inNextTurn(DriverStep step) {
    Node::scheduler().runOnMainThread(std::move(step));
}

void endDramaCommand(const std::string& command) {
    inNextTurn([command] { DramaManager::getGlobalDramaManager()->onUserEvent(command + "_end"); });
}

void loadRewardArmature() {
    ArmatureDataManager::instance().addFile("UI/StageChoose/DituJiangli/DituJiangli.csb");
}

}  // namespace Orvanta
