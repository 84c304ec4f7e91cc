#pragma once

#include "battle/ui/controls/HelpBtnMV.h"

namespace Orvanta {

class OperateLayer;

// The row of the three aids' buttons. Those in use close up towards its end, and the item's button follows.
class AidButtons {
public:
    AidButtons(OperateLayer& layer, const ControlsLayout& layout);

    void updateAssitEnts();
    void updateUI(float dt);
    void playAll();
    bool isAssistInField() const { return std::ranges::any_of(m_helpBtns, &HelpBtnMV::isAssistInField); }

    // The player's own aid of this kind, if there is one.
    HelpBtnMV& putOnFirstButton(const std::string& aidId);

private:
    void bindAids();
    void _relayoutHelpBtns();
    void _onHelpBtnClick(HelpBtnMV& button);

    OperateLayer& m_layer;
    std::array<HelpBtnMV, 3> m_helpBtns;
    Node* m_itemBtn;
    float m_itemBtnX;
    float m_helpBtnGap = 0;
    float m_helpBtnFirstX = 0;
    float m_helpBtnLastX = 0;
};

}  // namespace Orvanta
