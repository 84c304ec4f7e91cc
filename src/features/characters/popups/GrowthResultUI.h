#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class ButtonWithLabel;

// Base of the windows that celebrate a step of growth, with a button to confirm and one to share.
class GrowthResultUI : public ModuleUI, public GuideHelper {
public:
    void registerNeedToGuideNode() override;

protected:
    bool initWithResultLayout(const std::string& file, const std::vector<ChildBinding>& children);
    // After it has closed: by default the team's new power.
    virtual void showWhatFollows();
    // For those that have brought somebody new: the sets that are complete now, else the power.
    static void announceFriendships();

    // The steps of a reveal: all is clear but the title's armature, and comes piece by piece.
    void hideAllBut(Node& title);
    // The line of "prop-pre-icon", "prop-richlabel" and "flash-arm", and after it the buttons.
    void revealPowerAt(float seconds, int before, int after);
    void revealButtons();
    static void reveal(Node& node);

    ButtonWithLabel* m_returnBtn = nullptr;
    ButtonWithLabel* m_shareBtn = nullptr;

private:
    void confirm();
    void share();
    void close();
};

// Above the others, and within reach of this guide, which may be null.
void showGrowthResult(GrowthResultUI* window, GuideHelper* guide);

}  // namespace Orvanta
