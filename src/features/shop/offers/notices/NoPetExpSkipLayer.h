#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

// Tells where to get food for pets.
class NoPetExpSkipLayer : public SkipNotice {
public:
    static NoPetExpSkipLayer* create() { return createObject<NoPetExpSkipLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
