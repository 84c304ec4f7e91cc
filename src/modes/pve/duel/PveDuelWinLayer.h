#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The end of a won duel.
class PveDuelWinLayer : public ModuleUI {
public:
    static PveDuelWinLayer* create() { return createObject<PveDuelWinLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
