/*
 * Hands the name of storeUI to NOT_BUILT; the window's name goes unread.
 */
#include "town/MainTownSceneRestoreUIStack.h"

namespace Orvanta {

void MainTownSceneRestoreUIStack::storeUI(const std::string&) {
    NOT_BUILT("MainTownSceneRestoreUIStack::storeUI");
}

}  // namespace Orvanta
