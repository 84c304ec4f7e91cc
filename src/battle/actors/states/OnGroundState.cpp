/*
 * Carries an entity from its landing to standing by or to its death. OnEnter() picks one of two
 * ways, landing on the feet or lying down, and both can end in beOnFeet(), which stands by or dies
 * by the hit points. OnExecute() times the lying, and later looks regularly whether the entity
 * still has to get up or die.
 */
#include "battle/actors/states/OnGroundState.h"

#include "battle/actors/entity/EntityDeath.h"
#include "battle/actors/entity/EntityDust.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/states/DeadState.h"

namespace Orvanta {
namespace {

constexpr float kLieSeconds = 0.5f;
constexpr float kCheckSeconds = 0.5f;

}  // namespace

// Players can't be thrown up from here; another entity that is dying can be, but only while it
// lies.
bool OnGroundState::canFloatUpBehavior() const {
    return !m_entity.getIsPlayer() && (!m_entity.getIsDying() || m_isLying);
}

bool OnGroundState::canBeBreakBehavior() const {
    return !m_entity.getIsDying() && m_canBeBreak;
}

void OnGroundState::OnEnter() {
    m_entity.dust().startOnFeetEffect();
    // Who died in the air doesn't find its feet again.
    if (m_onGroundType == EntityOnGroundType::Lying || m_entity.getIsDying()) return lieDown();
    playSoundAt(m_entity, "fall");
    playThen("Jump_End", [this] { beOnFeet(); });
}

void OnGroundState::lieDown() {
    setIsLayOnGround(true);
    const bool hasPose = render().hasAct("Onground") && render().getIsCanPlayAct();
    if (hasPose) {
        playSoundAt(m_entity, "fall");
        render().playAct("Onground");
    }
    // A dying entity lies even without the pose, so that endLying() can finish it after the wait.
    // A living one without the pose goes straight to its feet.
    m_isLying = hasPose || m_entity.getIsDying();
    if (!m_isLying) beOnFeet();
}

void OnGroundState::OnExecute(float dt) {
    if (m_isLying) {
        m_lieTime += dt;
        if (m_lieTime > kLieSeconds) endLying();
        return;
    }
    m_checkTime += dt;
    if (m_checkTime <= kCheckSeconds) return;
    m_checkTime = 0;
    // An entity that has stopped on its stand-up action passes through standUpFromGround() to
    // beOnFeet(), so it doesn't stay stuck here.
    const bool isRising = render().isOnAct(acts().standUp) && render().getAnimation()->isPlaying();
    if (m_entity.getCurHp() <= 0)
        m_entity.tryDieBehavior();
    else if (!isRising)
        standUpFromGround();
}

void OnGroundState::endLying() {
    m_lieTime = 0;
    m_isLying = false;
    if (!m_entity.getIsDying())
        return m_entity.getCurHp() > 0 ? standUpFromGround() : m_entity.tryDieBehavior();
    if (!m_entity.getIsPlayer()) return m_entity.death().dropAndDisappear();
    // A dying player stays on the ground as a body, so the new state has to be told that it lies.
    auto* dead = createState<DeadState>(m_entity);
    dead->setIsLayOnGround(true);
    m_entity.changeNewState(dead);
}

void OnGroundState::standUpFromGround() {
    if (m_entity.isDeadOrDying() || m_entity.getCurHp() <= 0) return;
    setIsLayOnGround(false);
    const std::string& standUp = acts().standUp;
    if (render().isOnAct(standUp)) return beOnFeet();
    if (!render().hasAct(standUp))
        log("the entity id:" + m_entity.getEntId() + " , standUpFromGround: act name " + standUp +
            "  _movementData is null!");
    m_canBeBreak = false;
    playThen(standUp, [this] { beOnFeet(); });
}

void OnGroundState::beOnFeet() {
    // canStandbyBehavior() refuses until this is set, so it comes before standBy().
    m_canStandby = m_canBeBreak = true;
    m_entity.getCurHp() > 0 ? standBy() : m_entity.tryDieBehavior();
}

}  // namespace Orvanta
