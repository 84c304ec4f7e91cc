#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Before the fight against a public boss.
class PubBossPreUIV3 : public ModuleUI, public GuideHelper {
public:
    static PubBossPreUIV3* create(int bossType) { return createObject<PubBossPreUIV3>(bossType); }
    using ModuleUI::init;
    bool init(int bossType);
};

}  // namespace Orvanta
