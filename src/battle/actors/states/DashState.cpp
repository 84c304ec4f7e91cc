/*
 * Runs a dash from its start movement to one of two ends: arrival after the wanted distance, or a
 * bounce off something met on the way. The clock runs from the first frame, together with the flag
 * that lets the dash motion move the body. Both ends go through stopDashing(), so neither can be
 * reached twice, and then wait for a closing movement before the next state is asked for.
 */
#include "battle/actors/states/DashState.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/skills/EntitySkills.h"
#include "battle/actors/skills/SkillObject.h"
#include "player/rules/FightRules.h"

namespace Orvanta {

bool DashState::isFlash() const {
    return acts().dashType == "Flash";
}

void DashState::setUnseen(bool isUnseen) {
    // Acts on a change only, so OnExit can call it after any dash without touching the visibility
    // of one that was never hidden.
    if (std::exchange(m_isUnseen, isUnseen) == isUnseen) return;
    m_entity.setIsCanBeAttack(!isUnseen);
    m_entity.setVisible(!isUnseen);
}

void DashState::OnEnter() {
    playThen(acts().dashStart, [this] { gatherSpeed(); });
    if (isFlash()) {
        setUnseen(true);
    } else if (Node* cloud = showFlash(m_entity, "rushcloud", "cloud", 391)) {
        cloud->setName("rushCloud");
        cloud->setScale(3);
    }
    setShouldUpdateDashPhysical(true);
}

void DashState::gatherSpeed() {
    playSoundAt(m_entity, isFlash() ? "dash2" : "dash");
    if (acts().dashType == "Roll") render().playAct(acts().dashLoop);
}

void DashState::OnExecute(float dt) {
    if (!m_isDashing) return;
    m_dashTime += dt;
    const float speed = std::fabs(m_entity.getCurDashVelocity().x);
    // The way covered is the present speed times the whole time: 300 units at a speed of 600 are
    // done after 0.5 seconds. A speed of zero would never get there, so it counts as arrived.
    if (speed == 0 || m_dashDis <= speed * m_dashTime) return arrive();
    if (isFlash() || !m_entity.isInCollision()) return;

    LogicObject* other = m_entity.getCurCollisionObjSet().front();
    // The contact is the last frame's; a long frame has carried the fighter past the other's middle since.
    const float metAt = m_entity.getPositionX() - m_entity.getCurDashVelocity().x * dt;
    // Whoever lies behind the facing direction doesn't stop the dash: facing right, with metAt at
    // 100 and the other at 80, the product is -20.
    if ((other->getPositionX() - metAt) * signOf(m_entity.getCurFaceDir()) < 0) return;
    m_entity.setPosition(metAt, m_entity.getPositionY());
    bounceOff();
    if (auto* fighter = dynamic_cast<EntityObject*>(other)) ram(*fighter);
}

void DashState::stopDashing() {
    m_isDashing = false;
    setShouldUpdateDashPhysical(false);
}

void DashState::arrive() {
    stopDashing();
    setUnseen(false);
    if (m_entity.isInAir()) return fall();
    playThen(acts().dashEnd, [this] { standBy(); });
}

void DashState::bounceOff() {
    stopDashing();
    if (m_entity.isInAir()) return playThen(acts().dashBack + "_Air", [this] { fall(); });
    playThen(acts().dashBack, [this] {
        m_entity.updateInAniArmaturePos(true);
        // Must be set before the held key is tried, because moveByKey() asks canMoveBehavior(),
        // which refuses until then.
        m_canMoveAfterDash = true;
        if (!runByHeldKey()) standBy();
    });
}

void DashState::ram(EntityObject& other) {
    if (other.getIsDie() || !other.getIsCanBeAttack()) return;
    if (getRalationTypeByCampType(other.getCurCampType(), m_entity.getCurCampType()) == CampRelation::Same)
        return;
    SkillObject* blow = m_entity.skills().createFirstObject("Dash_Skill");
    if (!blow) return;
    const Rect box = other.getHitBox();
    blow->respondOnEntity(&other, {box.getMidX(), box.getMidY()}, {});
}

void DashState::OnExit() {
    // Runs however the dash ends, also when a blow cuts it short, so neither its speed nor its
    // hiding outlasts the state.
    m_entity.setCurDashVelocity({});
    setUnseen(false);
}

}  // namespace Orvanta
