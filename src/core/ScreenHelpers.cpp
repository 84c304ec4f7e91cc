/*
 * Gives NOT_BUILT's result as the camera's centre position.
 */
#include "core/ScreenHelpers.h"

namespace Orvanta {

float getCameraCenterPos() {
    return NOT_BUILT("getCameraCenterPos");
}

}  // namespace Orvanta
