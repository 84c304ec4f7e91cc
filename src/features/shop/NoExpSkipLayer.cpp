/*
 * Creates a window that fillUnbuiltWindow fills under its name; the flag given to create makes no
 * difference.
 */
#include "features/shop/NoExpSkipLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

NoExpSkipLayer* NoExpSkipLayer::create(bool) {
    auto* window = createObject<NoExpSkipLayer>();
    fillUnbuiltWindow(*window, "NoExpSkipLayer");
    return window;
}

void NoExpSkipLayer::setLevelTip(int, int) {
    NOT_BUILT("NoExpSkipLayer::setLevelTip");
}

}  // namespace Orvanta
