#include "battle/actors/visuals/ArmatureCache.h"

namespace Orvanta {

void ArmatureCache::clearWorldCache() {
    NOT_BUILT("ArmatureCache::clearWorldCache");
}

void ArmatureCache::initHitEffectAndDamageValueCache() {
    NOT_BUILT("ArmatureCache::initHitEffectAndDamageValueCache");
}

}  // namespace Orvanta
