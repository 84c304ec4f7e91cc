/*
 * Passes the names of the window and its method to the macros for unbuilt windows, and does
 * nothing else.
 */
#include "features/items/BagLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

BagLayer::BagLayer() {
    NOT_BUILT_WINDOW("BagLayer");
}

void BagLayer::navToReinforce() {
    NOT_BUILT("BagLayer::navToReinforce");
}

}  // namespace Orvanta
