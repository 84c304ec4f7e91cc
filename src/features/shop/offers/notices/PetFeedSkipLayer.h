#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

// Tells that a pet's level is too low.
class PetFeedSkipLayer : public SkipNotice {
public:
    static PetFeedSkipLayer* create() { return createObject<PetFeedSkipLayer>(); }
    bool init() override;

    void setLevTip(int level, int needed) { showTip("id_xydqss_%d_%d", level, needed); }

    // After the window has closed.
    std::function<void()> onSkip;
};

}  // namespace Orvanta
