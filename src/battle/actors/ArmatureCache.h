#pragma once

#include "core/Singleton.h"

namespace Orvanta {

// Armatures and labels that a battle uses again and again.
class ArmatureCache : public Singleton<ArmatureCache> {
public:
    void clearWorldCache();
};

}  // namespace Orvanta
