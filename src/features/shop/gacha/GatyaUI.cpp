#include "features/shop/gacha/GatyaUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

void GatyaUI::jumpToThisScene() {
    NOT_BUILT_SCENE("GatyaUI");
}

}  // namespace Orvanta
