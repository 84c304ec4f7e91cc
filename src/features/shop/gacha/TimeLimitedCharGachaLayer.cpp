#include "features/shop/gacha/TimeLimitedCharGachaLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool TimeLimitedCharGachaLayer::init() {
    return NOT_BUILT_WINDOW("TimeLimitedCharGachaLayer");
}

}  // namespace Orvanta
