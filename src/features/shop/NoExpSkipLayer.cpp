#include "features/shop/NoExpSkipLayer.h"

namespace Orvanta {

NoExpSkipLayer* NoExpSkipLayer::create(bool) {
    return NOT_BUILT("NoExpSkipLayer::create");
}

void NoExpSkipLayer::setLevelTip(int, int) {
    NOT_BUILT("NoExpSkipLayer::setLevelTip");
}

}  // namespace Orvanta
