#include "modes/pve/story/RoleHistoryMainScene.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

void RoleHistoryMainScene::jumpToThisScene() {
    NOT_BUILT_SCENE("RoleHistoryMainScene");
}

void RoleHistoryMainScene::jumpToThisSceneAndShowStagePrefight(int, int) {
    NOT_BUILT_SCENE("RoleHistoryMainScene");
}

}  // namespace Orvanta
