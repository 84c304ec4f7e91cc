#include "modes/pve/raid/SpRaidMainScene.h"

namespace Orvanta {

Scene* SpRaidMainScene::createScene() {
    return NOT_BUILT("SpRaidMainScene::createScene");
}

}  // namespace Orvanta
