#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The leaderboards.
class RankUI : public ModuleUI {
public:
    static RankUI* create() { return createObject<RankUI>(); }
    bool init() override;
};

}  // namespace Orvanta
