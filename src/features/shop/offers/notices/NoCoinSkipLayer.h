#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

// Tells that gold is missing, and where to get it. No window of the game opens it yet.
class NoCoinSkipLayer : public SkipNotice {
public:
    static NoCoinSkipLayer* create() { return createObject<NoCoinSkipLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
