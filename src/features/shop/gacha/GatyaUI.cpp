#include "features/shop/gacha/GatyaUI.h"

namespace Orvanta {

void GatyaUI::jumpToThisScene() {
    NOT_BUILT("GatyaUI::jumpToThisScene");
}

}  // namespace Orvanta
