/*
 * Turns requests into changes of a fighter's one current state. A request usually asks that state
 * for leave, prepares the motion, and passes a new state to change(), which leaves the old one,
 * swaps them and enters the new. Some requests carry on in the running state instead: a steered
 * attack, the next segment of a combo, a flight that becomes another kind of flight. Falling asks
 * for no leave, and being frozen or dizzy overrides a refusal to stand by.
 */
#include "battle/actors/states/EntityBehaviors.h"

#include "battle/actors/effects/EntityEffects.h"
#include "battle/actors/entity/EntityBody.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/motion/EntityMotion.h"
#include "battle/actors/states/AttackState.h"
#include "battle/actors/states/DashState.h"
#include "battle/actors/states/InAirState.h"
#include "battle/actors/states/MoveState.h"
#include "battle/actors/states/StandByState.h"

namespace Orvanta {

// The first state is not entered: the body doesn't exist yet.
EntityBehaviors::EntityBehaviors(EntityObject& entity)
    : m_entity(entity), m_curState(createState<StandByState>(entity, EntityIdleType::Normal)) {}

void EntityBehaviors::change(EntityObjectState* state) {
    if (!state || m_isClosed || m_entity.getIsDie()) return;
    // Tells a death that comes about while leaving from one that was there before. The first must
    // win over the requested state; the second lets the change go on, as for a corpse that begins
    // to fall.
    const bool wasDying = m_entity.getIsDying();
    // Leaving a state can lead into another: an attack's last effect may stun or kill its own caster.
    while (m_curState && !m_curState->isOver()) {
        // If this has put a further state in place, the loop leaves that one too, so its OnExit is
        // not skipped.
        m_curState->leave();
        if (m_entity.getIsDying() && !wasDying) return;
    }
    // Leaving may also have closed this object, and then no state may be entered.
    if (m_isClosed) return;
    retire(state);
    state->OnEnter();
}

void EntityBehaviors::retire(EntityObjectState* successor) {
    if (m_curState) {
        // The extra reference is given back by the autorelease pool. Without it the assignment
        // below could delete a state whose own method is still running.
        m_curState->retain();
        m_curState->autorelease();
    }
    m_curState = successor;
}

void EntityBehaviors::close() {
    // Set before leaving, so that change() refuses whatever the state's OnExit asks for.
    m_isClosed = true;
    if (m_curState) m_curState->leave();
    retire(nullptr);
}

void EntityBehaviors::dropState() {
    m_isClosed = true;
    retire(nullptr);
}

void EntityBehaviors::execute(float dt) {
    if (m_curState && !m_curState->isOver()) m_curState->OnExecute(dt);
}

void EntityBehaviors::standBy(EntityIdleType type) {
    // A corpse that stood up would never leave.
    if (!m_curState || m_entity.isInAir() || m_entity.getIsDying()) return;
    m_entity.body().stopMoveSound();
    // The state is asked first even when the answer is overridden, because asking can have an
    // effect: it stops an attack that is being steered.
    if (m_curState->canStandbyBehavior() || m_isFrozen || m_isDizzy)
        change(createState<StandByState>(m_entity, type));
}

bool EntityBehaviors::steerAttack(const Vec2& dir) {
    AttackState* attack = getStateAs<AttackState>();
    if (!attack) return false;
    // After false the caller goes on to a walking state, which cuts short an attack in its cancel
    // window or its wait for the combo.
    if (!attack->isSteerable()) {
        if (attack->getPhase() == AttackState::Phase::cancelWindow) m_entity.updateInAniArmaturePos(true);
        return false;
    }
    m_entity.setFaceDir(dirOf(dir.x));
    m_entity.setCurMoveVelocity(dir * m_entity.getMoveSpd());
    attack->setShouldUpdateMovePhysical(true);
    return true;
}

void EntityBehaviors::moveByKey(const Vec2& dir, EntityMoveType type) {
    if (!m_curState || !m_curState->canMoveBehavior() || m_entity.isInAir()) return;
    m_entity.motion().setMoveDistance(0);
    if (steerAttack(dir)) return;
    change(createState<MoveState>(m_entity, type, dir));
    m_entity.setFaceDir(dirOf(dir.x));
}

void EntityBehaviors::moveBy(float distance, EntityMoveType type, LogicDir dir) {
    constexpr float kLeastDistance = 0.01f;
    if (!m_curState || !m_curState->canMoveBehavior() || !m_entity.getIsCanMove() || m_entity.isInAir())
        return;
    // Only the size counts, the way comes from dir: -50 means 50 units. The value is stored even
    // when it is too small to start a walk.
    m_entity.motion().setMoveDistance(std::fabs(distance));
    if (std::fabs(distance) < kLeastDistance) return;
    if (dir != LogicDir::Left && dir != LogicDir::Right)
        dir = Random::between(0, 1) == 0 ? LogicDir::Left : LogicDir::Right;
    // A random choice of left ends here as well, so for a fighter that can't turn such a request
    // may do nothing.
    if (dir == LogicDir::Left && !m_entity.getActionInfo().canChangeFaceDir) return;

    const Vec2 way(signOf(dir), 0);
    if (steerAttack(way)) return;
    change(createState<MoveState>(m_entity, type, way));
    m_entity.setFaceDir(dir);
}

void EntityBehaviors::dash(float distance, float speedX) {
    if (!m_curState || !m_curState->canDashBehavior()) return;
    if (!m_entity.getMainRender()->hasAct(m_entity.getActionInfo().dashStart)) return;
    // Needed before the state runs: DashState takes a speed of zero for an arrival.
    m_entity.motion().dashVelocity.x = speedX;
    change(createState<DashState>(m_entity, distance));
}

void EntityBehaviors::jump(float height, const Callback& onLand) {
    if (!m_curState || !m_entity.getIsCanJump() || !m_curState->canJumpBehavior()) return;
    if (!m_entity.getMainRender()->hasAct(m_entity.getActionInfo().jumpStart)) return;
    m_entity.motion().prepareJump(height, onLand);
    change(createState<InAirState>(m_entity, EntityInAirType::Jump));
}

void EntityBehaviors::knockUp(float height, float speedX) {
    if (!m_curState || !m_curState->canFloatUpBehavior()) return;
    if (!m_entity.getMainRender()->hasAct(m_entity.getActionInfo().breakFloatStart)) return;
    m_entity.motion().prepareKnockUp(height, speedX);
    fly(EntityInAirType::KnockedUp);
}

void EntityBehaviors::fall(float delay, const Callback& onLand) {
    m_entity.motion().prepareFall(delay, onLand);
    fly(m_entity.getIsInBreaking() ? EntityInAirType::FallingKnockedUp : EntityInAirType::Falling);
}

void EntityBehaviors::_dashFallDown() {
    const bool isFlash = m_entity.getActionInfo().dashType == "Flash";
    // A fifth of the dash speed is carried into the fall, 600 becoming 120, while a flash drops
    // straight down. It has to be read before fall(), since leaving DashState clears it.
    m_entity.motion().setAirSpeedX(isFlash ? 0 : m_entity.getCurDashVelocity().x * 0.2f);
    fall(0, nullptr);
}

void EntityBehaviors::fly(EntityInAirType type) {
    // A flight under way is entered again rather than replaced, so its OnExit doesn't run and
    // flags such as the broken one stay set.
    InAirState* flight = getStateAs<InAirState>();
    if (!flight) return change(createState<InAirState>(m_entity, type));
    flight->setType(type);
    flight->OnEnter();
}

void EntityBehaviors::attack(const std::string& skillId, EntityObject* target) {
    // The state of a corpse in the air would grant it.
    if (!m_curState || !m_curState->canAttackBehavior() || m_entity.isDeadOrDying()) return;
    if (AttackState* running = getStateAs<AttackState>()) {
        if (running->isContinuedBy(skillId)) return running->OnEnter();
        m_entity.updateInAniArmaturePos(true);
    }
    // Reached only by a new attack; a further segment of the running combo has returned above and
    // leaves the cooldown alone.
    m_entity.resetSkillCDTime(skillId);
    change(createState<AttackState>(m_entity, skillId, target));
}

void EntityBehaviors::die() {
    // The first test keeps onDie() from running again for a corpse.
    if (!m_entity.isDeadOrDying() && m_curState && m_curState->canDieBehavior()) m_entity.onDie();
}

void EntityBehaviors::playGesture(const std::string& name) {
    if (m_curState && m_entity.getMainRender()->hasAct(name)) m_curState->playGesture(name);
}

void EntityBehaviors::setFrozen(bool isFrozen) {
    // It would stop the death that is being played.
    if (isFrozen && m_entity.getIsDying()) return;
    EntArmature& render = *m_entity.getMainRender();
    // A call with false thaws the fighter only when no effect of this type is left on it.
    m_isFrozen = isFrozen || m_entity.effects().containsType("FrozenDebuff");
    // Comes before the changes of state below, because the states they enter play movements.
    render.setIsCanPlayAct(!m_isFrozen);
    if (m_isFrozen) return render.stop();
    // A bounce in the air waits for a movement that the ice has stopped.
    if (getStateAs<DashState>() && m_entity.isInAir()) return fall(0, nullptr);
    // A take-off that the ice has stopped would never end.
    if (getStateAs<InAirState>() && !m_entity.isInAir() && !m_entity.getIsInBreaking())
        return change(createState<StandByState>(m_entity, EntityIdleType::Fight));
    standBy(EntityIdleType::Fight);
}

void EntityBehaviors::setDizzy(bool isDizzy) {
    m_isDizzy = isDizzy;
    if (!m_curState) return;
    // Standing by is refused in the air, so a dash up there would otherwise fly on through the
    // stun.
    if (isDizzy) m_curState->setShouldUpdateDashPhysical(false);
    // A key that is still held counts again when the stun is over.
    const bool runsOn = getStateAs<StandByState>() && m_entity.getCurOperKeyType() != OperateKeyType::None;
    // When the stun ends, only a fighter that stands with a key held is made to stand by anew;
    // other states are left to run on.
    if (isDizzy || runsOn) standBy(EntityIdleType::Fight);
}

}  // namespace Orvanta
