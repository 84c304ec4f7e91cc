#include "modes/pvp/arena/PvpMainScene.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

void PvpMainScene::jumpToThisScene() {
    NOT_BUILT_SCENE("PvpMainScene");
}

}  // namespace Orvanta
