#include "features/activities/signin/SignInLayerV3.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SignInLayerV3::init() {
    return NOT_BUILT_WINDOW("SignInLayerV3");
}

}  // namespace Orvanta
