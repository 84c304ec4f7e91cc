#pragma once

#include <functional>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ButtonWithLabel;

// The end of a live fight: victory or defeat, then the tally, then the choice to leave or to fight again.
class PvpResultUI : public ModuleUI {
public:
    struct InitParam {
        bool isWin = false;
        int winCount = 0;
        int loseCount = 0;
        std::function<void()> onExit;
        std::function<void()> onAgain;
    };

    static PvpResultUI* create(const InitParam& param) { return createObject<PvpResultUI>(param); }
    using ModuleUI::init;
    bool init(const InitParam& param);

private:
    void addTally(Node& place, const InitParam& param);
    void initWin();
    void initLose();
    void _showButtons();

    ButtonWithLabel* m_exitBtn = nullptr;
    ButtonWithLabel* m_againBtn = nullptr;
    Node* m_tallyLabel = nullptr;
    Node* m_winNode = nullptr;
    Node* m_revolvingBg = nullptr;
};

}  // namespace Orvanta
