#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Label;
}

namespace Orvanta {

class ButtonWithLabel;

// An offer for charging that soon ends.
class LimitTimeChargeLayer : public ModuleUI {
public:
    static LimitTimeChargeLayer* create() { return createObject<LimitTimeChargeLayer>(); }
    bool init() override;

private:
    void showTimeLeft(int seconds);

    Label* m_timeLabel = nullptr;
    ButtonWithLabel* m_buyBtn = nullptr;
};

}  // namespace Orvanta
