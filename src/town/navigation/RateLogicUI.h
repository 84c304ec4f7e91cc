#pragma once

#include <functional>
#include <string>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Asks the player to rate the game.
class RateLogicUI : public ModuleUI {
public:
    // The moment to ask; this build never does.
    static void showRateLogicUI() {}

    static RateLogicUI* create() { return createObject<RateLogicUI>(); }
    bool init() override;

private:
    void initBtn(const std::string& name, const std::string& text, std::function<void()> action);
    void _onNextTimeBtn();
    void _onRateBtn();
    void _onFeedbackBtn();
};

}  // namespace Orvanta
