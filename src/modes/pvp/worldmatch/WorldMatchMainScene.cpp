#include "modes/pvp/worldmatch/WorldMatchMainScene.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

void WorldMatchMainScene::jumpToThisScene() {
    NOT_BUILT_SCENE("WorldMatchMainScene");
}

}  // namespace Orvanta
