/*
 * Turns a touch on the jump button into a jump or, for a fighter on the ground, into standing up.
 * It reacts when the finger comes down, without waiting for it to lift.
 */
#include "battle/ui/controls/JumpButton.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "engine/ui/Widget.h"

namespace Orvanta {

JumpButton::JumpButton(OperateLayer& layer, const ControlsLayout& layout)
    : m_layer(layer), m_button(layout.find<Widget>("OperateNode/JumpBtn")) {
    m_button->addTouchEventListener([this](Ref*, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::began) onJumpBtnClick();
    });
    layer.registerNodeToGuideMap(m_button, "guide_jump", "JumpBtn");
}

void JumpButton::setEnabled(bool isEnabled) {
    // The touch flag serves as the record of the current state, so a repeated call with the same
    // value changes nothing.
    if (isEnabled == m_button->isTouchEnabled()) return;
    m_button->setColor(isEnabled ? Color3B() : Color3B(166, 166, 166));
    m_button->setTouchEnabled(isEnabled);
}

void JumpButton::onJumpBtnClick() {
    EntityObject* fighter = m_layer.getCurOperateObj();
    if (!fighter || !m_layer.getEnableJumpBtnClick() || !m_layer.getEnableAllBtnClick()) return;
    if (fighter->getIsDie() || isStunned(*fighter)) return;
    // Standing up leaves before the guide step is finished, so a guide that waits for a jump goes
    // on waiting.
    if (fighter->getIsLayOnGround()) return fighter->standUpFromGround();
    fighter->tryJumpBehavior(fighter->getJumpHeight(), nullptr);
    m_layer.finishGuideStep();
}

}  // namespace Orvanta
