#include "features/items/BagLayer.h"

namespace Orvanta {

void BagLayer::navToReinforce() {
    NOT_BUILT("BagLayer::navToReinforce");
}

}  // namespace Orvanta
