#pragma once

#include "engine/ui/LayoutPanel.h"
#include "stages/modes/TrialMode.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// One difficulty of a trial: its stage, to be fought or finished at once for gold.
class LilianItemNode : public LayoutPanel {
public:
    static LilianItemNode* create(const TrialMode& mode, int slot) {
        return createObject<LilianItemNode>(&mode, slot);
    }
    using LayoutPanel::init;
    bool init(const TrialMode* mode, int slot);
    void update(float dt) override;

    // Draws the stage anew, too.
    void refresh();
    void refreshBtns();

    // The counts of the mode have changed.
    std::function<void()> m_refreshCallback;

private:
    void refreshStage();
    void refreshLock();
    void onFightBtnClicked();
    void onAutoBtnClicked();

    const TrialMode* m_mode = nullptr;
    int m_slot = 0;
    std::string m_stageName;
    OrvantaRichLabel* m_titleLabel = nullptr;
    OrvantaRichLabel* m_lockLabel = nullptr;
    OrvantaRichLabel* m_coolDownLabel = nullptr;
    ButtonWithLabel* m_autoButton = nullptr;
    ButtonWithLabel* m_fightButton = nullptr;
    Sprite* m_picture = nullptr;
};

}  // namespace Orvanta
