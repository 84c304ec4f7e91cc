#include "town/MainTownScene.h"

namespace Orvanta {

MainTownScene* MainTownScene::getSelf() {
    return NOT_BUILT("MainTownScene::getSelf");
}

}  // namespace Orvanta
