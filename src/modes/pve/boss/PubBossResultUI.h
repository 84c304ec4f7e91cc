#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The damage that the player has done to the public boss.
class PubBossResultUI : public ModuleUI {
public:
    static PubBossResultUI* create(int bossType) { return createObject<PubBossResultUI>(bossType); }
    using ModuleUI::init;
    bool init(int bossType);
};

}  // namespace Orvanta
