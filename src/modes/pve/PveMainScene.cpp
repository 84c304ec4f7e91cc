#include "modes/pve/PveMainScene.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

void PveMainScene::jumpToThisScene(const std::string&) {
    NOT_BUILT_SCENE("PveMainScene");
}

}  // namespace Orvanta
