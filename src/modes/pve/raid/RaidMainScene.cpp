#include "modes/pve/raid/RaidMainScene.h"

namespace Orvanta {

Scene* RaidMainScene::createScene() {
    return NOT_BUILT("RaidMainScene::createScene");
}

}  // namespace Orvanta
