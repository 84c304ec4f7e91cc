#pragma once

#include "features/shop/offers/notices/SkipNotice.h"

namespace Orvanta {

enum class FuncSkipType : int { Stage = 0, ArtifactGem = 2 };

// Tells that a stage or an artifact's gem is missing, and leads there.
class CommonSkipLayer : public SkipNotice {
public:
    // Null for another type.
    static CommonSkipLayer* create(FuncSkipType type) { return createObject<CommonSkipLayer>(type); }
    using ModuleUI::init;
    bool init(FuncSkipType type);

    void setTipLabel(int reached, int needed) { showTip("id_stageNeed_%d_%d", reached, needed); }

    // After the window has closed.
    std::function<void()> onSkip;
};

}  // namespace Orvanta
