#pragma once

namespace Orvanta {

class ControlsLayout;
class OperateLayer;
class PauseLayer;

// Holds the battle and opens the pause window, which it makes when it is first needed.
class PauseButton {
public:
    PauseButton(OperateLayer& layer, const ControlsLayout& layout);

    void setVisible(bool isVisible) { m_button->setVisible(isVisible); }

private:
    void onPauseBtnClick();
    bool createWindow();
    void pointGuideAtWindow();

    OperateLayer& m_layer;
    Node* m_button;
    PauseLayer* m_pauseLayer = nullptr;
};

}  // namespace Orvanta
