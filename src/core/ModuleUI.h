#pragma once

#include <deque>

#include "engine/scene/Layer.h"

namespace Orvanta {

// Base of every window.
class ModuleUI : public Layer {
public:
    // The open windows, the top one last.
    static inline std::deque<ModuleUI*> s_waitingStack;
};

}  // namespace Orvanta
