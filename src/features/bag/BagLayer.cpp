#include "features/bag/BagLayer.h"

namespace Orvanta {

void BagLayer::navToReinforce() {
    NOT_BUILT("BagLayer::navToReinforce");
}

}  // namespace Orvanta
