#pragma once

namespace engine {
class Widget;
}

namespace Orvanta {

class ControlsLayout;
class OperateLayer;

// The one item that the player has taken along; the button goes when it is used.
class ItemButton {
public:
    ItemButton(OperateLayer& layer, const ControlsLayout& layout);

private:
    void use();
    void remove();

    OperateLayer& m_layer;
    Widget* m_button;
    std::string m_itemId;
};

}  // namespace Orvanta
