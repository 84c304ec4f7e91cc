#pragma once

#include "features/companions/souls/ui/PillageResultLayer.h"

namespace Orvanta {

// What a won fight about a mine has brought: copper, a worker, or nothing since the owner was quicker.
class GoldMineStealResultLayer : public PillageResultLayer {
public:
    static GoldMineStealResultLayer* create() { return createObject<GoldMineStealResultLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
