#include "town/oldmenu/MainSceneNew.h"

#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

void MainSceneNew::jumpToThisScene() {
    StageGlobalInfoManager::ensure()->enterUIStage("zhucheng", UIWorldSceneType::Town, false);
}

}  // namespace Orvanta
