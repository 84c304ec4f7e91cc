#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

// Moves the glow of the equipment that fighters wear.
class EquipVisualEffectUpdator : public Singleton<EquipVisualEffectUpdator> {
public:
    void update(float dt);
};

}  // namespace Orvanta
