#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

// Tells that experience is missing, and where to get it.
class NoExpSkipLayer : public SkipNotice {
public:
    // Or that the team's level is too low.
    static NoExpSkipLayer* create(bool needsLevel) { return createObject<NoExpSkipLayer>(needsLevel); }
    using ModuleUI::init;
    bool init(bool needsLevel);

    void setLevelTip(int level, int needed) { showTip("id_xydj_%d_%d", level, needed); }

    // After the window has closed: the daily missions, and the special raid.
    std::function<void()> onSkipBuy;
    std::function<void()> onSkipStage;
};

}  // namespace Orvanta
