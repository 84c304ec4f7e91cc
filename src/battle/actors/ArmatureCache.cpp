#include "battle/actors/ArmatureCache.h"

namespace Orvanta {

void ArmatureCache::clearWorldCache() {
    NOT_BUILT("ArmatureCache::clearWorldCache");
}

}  // namespace Orvanta
