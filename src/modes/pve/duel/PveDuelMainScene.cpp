#include "modes/pve/duel/PveDuelMainScene.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

void PveDuelMainScene::jumpToThisScene() {
    NOT_BUILT_SCENE("PveDuelMainScene");
}

}  // namespace Orvanta
