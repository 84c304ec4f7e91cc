#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The end of a lost duel.
class PveDuelLoseLayer : public ModuleUI {
public:
    static PveDuelLoseLayer* create() { return createObject<PveDuelLoseLayer>(); }
    bool init() override;
};

}  // namespace Orvanta
