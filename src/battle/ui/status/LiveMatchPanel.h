#pragma once

namespace engine {
class Label;
}

namespace Orvanta {

class ControlsLayout;
class ProgressActionStrip;

// What a live match adds to the screen: the other player's head and bars, the score and the clock.
class LiveMatchPanel {
public:
    explicit LiveMatchPanel(const ControlsLayout& layout);

    // With the score as it stands.
    void setShown(bool isShown);
    void showOpponent();
    void updateBars();

    Label& timeLabel() const { return *m_timeLabel; }

private:
    Node* m_node;
    Node* m_headPlace;
    Label* m_leftWinLabel;
    Label* m_rightWinLabel;
    Label* m_timeLabel;
    Label* m_oppHpPercentLabel;
    ProgressActionStrip* m_oppHpBar;
    ProgressActionStrip* m_oppSpBar;
};

}  // namespace Orvanta
