#pragma once

#include "battle/ui/results/WinReport.h"

namespace Orvanta {

class ButtonWithLabel;
class GuideHelper;

// The buttons that end a victory screen: each reports the win and then leaves, for the map or the town.
class WinExits {
public:
    // The buttons are children of the panel, hidden until `show`. The screen may have a tutorial.
    WinExits(Node& screen, Node& panel, WinReport report, GuideHelper* guide);

    // The screen has nothing more to ask or to add: reports, and then shows them.
    void offer(const std::function<void()>& shown);
    void onWinExitBtnClicked();
    void onToMainBtnClicked();

private:
    void show();
    void leave(void (WinExits::*way)());
    void _doWinToMap();
    void _doWinToMain();

    Node& m_screen;
    WinReport m_report;
    GuideHelper* m_guide;
    bool m_isLeaving = false;
    ButtonWithLabel* m_toMapButton = nullptr;
    ButtonWithLabel* m_toMainButton = nullptr;
    ButtonWithLabel* m_shareButton = nullptr;
};

// From a won stage to the chapter map.
void leaveWonStage(Node& screen);

}  // namespace Orvanta
