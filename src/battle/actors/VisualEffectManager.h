#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

// The visual effects that live now, in whatever scene.
class VisualEffectManager : public Singleton<VisualEffectManager> {
public:
    void update(float dt);
};

}  // namespace Orvanta
