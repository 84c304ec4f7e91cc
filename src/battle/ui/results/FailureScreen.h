#pragma once

namespace Orvanta {

// The screen of a lost stage: three ways to grow stronger, and a touch anywhere leads back.
class FailureScreen {
public:
    FailureScreen(Node& layer, Node& root);

    // Also for a package that has no such screen.
    static void leaveBattle(Node& host);

private:
    void addPowerUpButtons();
    void showGameOver();
    void onFailedExitBtnClicked();
    // Only the first way out is taken.
    bool beginLeaving() { return !std::exchange(m_isLeaving, true); }

    Node& m_layer;
    Node& m_rootNode;
    Node* m_spokes;
    bool m_isLeaving = false;
};

}  // namespace Orvanta
