#include "features/shop/gacha/TimeLimitedCharGachaLayer.h"

namespace Orvanta {

TimeLimitedCharGachaLayer* TimeLimitedCharGachaLayer::create() {
    return NOT_BUILT("TimeLimitedCharGachaLayer::create");
}

}  // namespace Orvanta
