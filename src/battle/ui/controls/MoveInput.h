#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class ControlsLayout;
class EntityObject;
class MoveController;
class OperateLayer;

// Makes the fighter run while an arrow or a key is held, and dash at a quick second press.
class MoveInput {
public:
    MoveInput(OperateLayer& layer, const ControlsLayout& layout);

    void update(float dt);
    void pressKey(LogicDir dir);
    void release(LogicDir dir);
    void pauseCurOperate();
    void setEnableTouch(bool isEnabled);

    bool isEnabled(LogicDir dir) const;
    MoveController& controller() const { return *m_controller; }

private:
    // The time in which a second press is a dash.
    struct TapWindow {
        void closeWhenOver();

        bool isOpen = false;
        float time = 0;
    };
    enum class Step { run, dash };

    TapWindow& windowOf(LogicDir dir) { return dir == LogicDir::Left ? m_leftWindow : m_rightWindow; }
    void onArrow(LogicDir dir, bool isPressed);
    Step press(EntityObject& fighter, LogicDir dir);

    OperateLayer& m_layer;
    MoveController* m_controller;
    TapWindow m_leftWindow;
    TapWindow m_rightWindow;
    bool m_isMoveGuideDone = false;
};

}  // namespace Orvanta
