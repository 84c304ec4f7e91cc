#include "features/characters/collection/EntBagView.h"

namespace Orvanta {

void EntBagView::updateDataImp() {
    NOT_BUILT("EntBagView::updateDataImp");
}

void EntBagView::refreshStatus(int) {
    NOT_BUILT("EntBagView::refreshStatus");
}

}  // namespace Orvanta
