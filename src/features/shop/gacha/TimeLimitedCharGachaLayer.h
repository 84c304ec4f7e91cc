#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Draws for characters that are to be had for a while only.
class TimeLimitedCharGachaLayer : public ModuleUI {
public:
    static TimeLimitedCharGachaLayer* create() { return createObject<TimeLimitedCharGachaLayer>(); }
    bool init() override;

    // The server's time of the next free draw.
    static inline int FreeGachaCoolDownTime = 0;
};

}  // namespace Orvanta
