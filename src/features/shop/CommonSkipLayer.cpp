/*
 * Both methods pass their names to NOT_BUILT; their arguments are not read.
 */
#include "features/shop/CommonSkipLayer.h"

namespace Orvanta {

CommonSkipLayer* CommonSkipLayer::create(FuncSkipType) {
    return NOT_BUILT("CommonSkipLayer::create");
}

void CommonSkipLayer::setTipLabel(int, int) {
    NOT_BUILT("CommonSkipLayer::setTipLabel");
}

}  // namespace Orvanta
