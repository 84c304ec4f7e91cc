#include "modes/pve/PveMainScene.h"

namespace Orvanta {

void PveMainScene::jumpToThisScene(const std::string&) {
    NOT_BUILT("PveMainScene::jumpToThisScene");
}

}  // namespace Orvanta
