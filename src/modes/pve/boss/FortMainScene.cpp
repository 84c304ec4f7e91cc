#include "modes/pve/boss/FortMainScene.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

void FortMainScene::jumpToThisScene() {
    NOT_BUILT_SCENE("FortMainScene");
}

}  // namespace Orvanta
