#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

enum class FuncSkipType : int { Stage = 0, ArtifactGem = 2 };

// Tells what is missing, and leads there.
class CommonSkipLayer : public ModuleUI {
public:
    static CommonSkipLayer* create(FuncSkipType type);
    void setTipLabel(int reached, int needed);

    // After the window has closed.
    std::function<void()> onSkip;
};

}  // namespace Orvanta
