#include "app/start/BuildSwitches.h"

#include "app/platform/java/AndroidHelpers.h"

namespace Orvanta {

bool isCacheMainTownScene() {
    constexpr int kMemoryForTwoScenes = 800;
    static const bool isCached = getDeviceMemorySize() > kMemoryForTwoScenes;
    return isCached;
}

}  // namespace Orvanta
