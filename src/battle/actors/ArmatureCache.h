#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

// Armatures and labels that a battle uses again and again.
class ArmatureCache : public Singleton<ArmatureCache> {
public:
    // Makes the hit effects and the damage figures of all battles.
    void initHitEffectAndDamageValueCache();
    void clearWorldCache();
};

}  // namespace Orvanta
