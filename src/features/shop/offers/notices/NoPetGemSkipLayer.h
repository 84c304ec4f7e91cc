#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

// Tells where to get gems for pets.
class NoPetGemSkipLayer : public SkipNotice {
public:
    static NoPetGemSkipLayer* create() { return createObject<NoPetGemSkipLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
