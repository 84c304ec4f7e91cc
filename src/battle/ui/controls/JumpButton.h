#pragma once

namespace engine {
class Widget;
}

namespace Orvanta {

class ControlsLayout;
class OperateLayer;

// Makes the fighter jump, or stand up when it lies.
class JumpButton {
public:
    JumpButton(OperateLayer& layer, const ControlsLayout& layout);

    // Grey while it is off.
    void setEnabled(bool isEnabled);

private:
    void onJumpBtnClick();

    OperateLayer& m_layer;
    Widget* m_button;
};

}  // namespace Orvanta
