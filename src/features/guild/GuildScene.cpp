#include "features/guild/GuildScene.h"

namespace Orvanta {

Scene* GuildScene::createScene() {
    return NOT_BUILT("GuildScene::createScene");
}

}  // namespace Orvanta
