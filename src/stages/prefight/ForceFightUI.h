#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "stages/prefight/ForceFightBtn.h"

namespace engine {
class Widget;
}

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// Stands before a stage that the team is too weak for, with shortcuts to more power. It closes by itself once
// the power is above the recommended one.
class ForceFightUI : public ModuleUI, public GuideHelper {
public:
    // Gets the window when the player fights anyway, and null when it has closed by itself.
    using Callback = std::function<void(ForceFightUI* ignored)>;

    static ForceFightUI* create(int suggestedPower, const Callback& callback) {
        return createObject<ForceFightUI>(suggestedPower, callback);
    }
    using ModuleUI::init;
    bool init(int suggestedPower, const Callback& callback);
    void onEnter() override;
    void onExit() override;
    void enableUItouch(bool isEnabled) override;

    void openShortcut(FFBtnType type);
    // Shortcuts without a button.
    static void openForge();
    void openPolicy();

private:
    void bindShortcuts();
    void fightAnyway();
    void _freshPower();
    void openPets();
    void openTalents();

    int m_suggestedPower = 0;
    Callback m_callback;
    Widget* m_closeButton = nullptr;
    ButtonWithLabel* m_fightButton = nullptr;
    OrvantaRichLabel* m_powerLabel = nullptr;
    std::array<ForceFightBtn*, 8> m_shortcuts{};
};

}  // namespace Orvanta
