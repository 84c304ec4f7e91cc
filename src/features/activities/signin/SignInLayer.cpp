#include "features/activities/signin/SignInLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool SignInLayer::init() {
    return NOT_BUILT_WINDOW("SignInLayer");
}

}  // namespace Orvanta
