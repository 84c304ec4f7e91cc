#pragma once

#include "engine/scene/Layer.h"

namespace Orvanta {

// The town, from which every feature is reached.
class MainTownScene : public Layer {
public:
    // Null outside the town.
    static MainTownScene* getSelf();
};

}  // namespace Orvanta
