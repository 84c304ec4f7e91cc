/*
 * Turns the attack button's touches into normal attacks. A press attacks once and sets two flags
 * in the layer, one for the key being down and one for repeating; _updateAutoNormalAttack then
 * attacks again at intervals while the key is down. letGo clears both flags, but interruptRepeat
 * leaves the key flag, so that a button held through a stun can resume the attacks.
 */
#include "battle/ui/controls/AttackButton.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "config/records/SkillRecords.h"
#include "core/base/FindRecord.h"

namespace Orvanta {
namespace {

void _doOnceNormalAttack(EntityObject& fighter) {
    if (const std::string* skill = getListedSkill(fighter, 0)) fighter.tryAttackBehavior(*skill, nullptr);
}

bool isHeldUp(const EntityObject& fighter) {
    return isStunned(fighter) || fighter.getIsInBreaking();
}

}  // namespace

AttackButton::AttackButton(OperateLayer& layer, const ControlsLayout& layout) : m_layer(layer) {
    auto* button = layout.find<Widget>("OperateNode/AttackBtn");
    button->addTouchEventListener(
        [this](Ref*, Widget::TouchEventType type) { onNormalAttackBtnClick(type); });
    layer.registerNodeToGuideMap(button, "guide_attack", "AttackBtn");
}

bool AttackButton::isEnabledFor(const EntityObject& fighter) const {
    return m_layer.getEnableAllBtnClick() && m_layer.getEnableNormalAttackBtnClick() &&
           !fighter.isDeadOrDying();
}

void AttackButton::onNormalAttackBtnClick(Widget::TouchEventType type) {
    EntityObject* fighter = m_layer.getCurOperateObj();
    if (!fighter || type == Widget::TouchEventType::moved) return;
    // Ended and cancelled both come here, ahead of the enabled test, so a release counts even
    // while the buttons are disabled.
    if (type != Widget::TouchEventType::began) return letGo(*fighter);
    if (!isEnabledFor(*fighter) || isHeldUp(*fighter)) return;
    _doOnceNormalAttack(*fighter);
    m_layer.finishGuideStep();
    m_layer.setIsNormalAttackKeyDown(true);
    m_layer.setUpdateAutoNormalAttack(true);
}

void AttackButton::interruptRepeat(EntityObject& fighter) {
    m_layer.setUpdateAutoNormalAttack(false);
    m_isFirstAutoNormalAttack = true;
    fighter.setIsCheckTriggerWhenAutoNormalFight(false);
}

void AttackButton::letGo(EntityObject& fighter) {
    m_layer.setIsNormalAttackKeyDown(false);
    interruptRepeat(fighter);
}

void AttackButton::_updateAutoNormalAttack(EntityObject& fighter, float dt) {
    if (!isEnabledFor(fighter) || m_layer.getIsInAutoFight() || !m_layer.isVisible()) return letGo(fighter);
    if (isHeldUp(fighter)) return interruptRepeat(fighter);
    // After a stun this turns repeating on again if the button is still held.
    m_layer.setUpdateAutoNormalAttack(m_layer.getIsNormalAttackKeyDown());
    if (!m_layer.getIsNormalAttackKeyDown()) return;

    const SkillCompositeInfo* skill = fighter.getCurSkillCompositeInfo();
    if (!skill || skill->autoCombo) return;
    const SkillObjInfo* step = findRecordAt(skill->skillObjs, fighter.getCurSkillIdx());
    m_autoNormalAttackTime += dt;
    // With a segBeforeDelay of 0.5 the limit is 0.25: updates of 0.125 reach 0.125 and 0.25
    // without an attack, and the third attacks at 0.375. Without a step the limit is 0.
    if (m_autoNormalAttackTime <= (step ? step->segBeforeDelay / 2 : 0)) return;
    // Turned on by the first repeated attack of a hold, not by the press; interruptRepeat arms it
    // again.
    if (std::exchange(m_isFirstAutoNormalAttack, false)) fighter.setIsCheckTriggerWhenAutoNormalFight(true);
    _doOnceNormalAttack(fighter);
    m_autoNormalAttackTime = 0;
}

}  // namespace Orvanta
