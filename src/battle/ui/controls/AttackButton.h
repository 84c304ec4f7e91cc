#pragma once

#include "engine/ui/Widget.h"

namespace Orvanta {

class ControlsLayout;
class EntityObject;
class OperateLayer;

// The normal attack: once for a tap, again and again while the button is held.
class AttackButton {
public:
    AttackButton(OperateLayer& layer, const ControlsLayout& layout);

    void _updateAutoNormalAttack(EntityObject& fighter, float dt);

private:
    void onNormalAttackBtnClick(Widget::TouchEventType type);
    bool isEnabledFor(const EntityObject& fighter) const;
    void interruptRepeat(EntityObject& fighter);
    void letGo(EntityObject& fighter);

    OperateLayer& m_layer;
    bool m_isFirstAutoNormalAttack = true;
    float m_autoNormalAttackTime = 0;
};

}  // namespace Orvanta
