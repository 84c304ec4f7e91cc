#pragma once

#include "engine/ui/Widget.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class ControlsLayout;
class EntityObject;
class OperateLayer;

// Hands the fighter to the computer and takes it back. The player's choice lasts from battle to battle.
class AutoFightSwitch {
public:
    // The manual controls are those that fade while it is on; `onSwitched` hears of each change.
    AutoFightSwitch(OperateLayer& layer, const ControlsLayout& layout, std::vector<Node*> manualControls,
                    std::function<void(bool isOn)> onSwitched);

    void _doAutoFight(bool isOn);
    // As the player has left it.
    void restore();
    // Without a trace in the settings or on the controls.
    void startAgent(EntityObject& fighter);
    void _setAutoFightEnable(bool isEnabled);

private:
    void onTouch(Widget::TouchEventType type);
    void stopAgent(EntityObject& fighter);
    void showState(bool isOn);
    void _showAutofightEffect(bool isOn);

    OperateLayer& m_layer;
    Node* m_node;
    Armature* m_armature;
    Widget* m_button;
    Node* m_label;
    Node* m_lockedHint;
    std::vector<Node*> m_manualControls;
    std::function<void(bool)> m_onSwitched;
};

// By how far the player has come.
bool isAutoFightUnlocked();
bool isBurstUnlocked();

}  // namespace Orvanta
