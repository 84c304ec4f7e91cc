#pragma once

#include <functional>

namespace Orvanta {

class EquipFuncLayer;

// One tab of the equipment window. It is made when the tab is first opened, and lives as long as the window.
class EquipFuncLayerTabController {
public:
    EquipFuncLayerTabController(EquipFuncLayer& window, Node& panel) : m_window(window), m_panel(panel) {}
    virtual ~EquipFuncLayerTabController() = default;

    // Binds the panel's children.
    virtual void onStartup() = 0;
    virtual void onSwitchShow() = 0;
    virtual void onSwitchHide() {}
    virtual void onCurEquipChanged() = 0;
    virtual void onRegisterGuide() {}
    // The window is on top again.
    virtual void onReShow() {}

protected:
    // A tap that also ends the tutorial's step.
    std::function<void()> guided(std::function<void()> action) const;

    EquipFuncLayer& m_window;
    Node& m_panel;
};

}  // namespace Orvanta
