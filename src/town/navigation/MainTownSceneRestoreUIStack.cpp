#include "town/navigation/MainTownSceneRestoreUIStack.h"

namespace Orvanta {

void MainTownSceneRestoreUIStack::storeUI(const std::string&, const ValueMap&) {
    NOT_BUILT("MainTownSceneRestoreUIStack::storeUI");
}

}  // namespace Orvanta
