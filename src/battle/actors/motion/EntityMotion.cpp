/*
 * Moves a fighter along the land and through the air, one time step at a time, under the flags of
 * its current state. A walk adds its velocity and drift to the position until its distance is used
 * up or something stops it. In the air, a prepare method sets the starting values, updateRise
 * follows the arc to its peak and asks the entity to fall, and updateFall brings it down to
 * _fallOnGround, which changes the state and runs the callbacks. m_fallStartY links the two
 * halves, since above 0 it also marks the fighter as airborne, so that place doesn't snap it to
 * the land.
 */
#include "battle/actors/motion/EntityMotion.h"

#include "battle/actors/entity/EntityBody.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/motion/Gravity.h"
#include "battle/actors/states/OnGroundState.h"
#include "battle/world/model/BaseWorld.h"

namespace Orvanta {
namespace {

constexpr float kJumpSpeedFactor = 1.5f;
constexpr float kKnockUpGravityScale = 2.5f;

}  // namespace

XLimits EntityMotion::limitsIn(const BaseWorld& world, float margin) const {
    // The player is held to the shut part of the map, as are those with the limit flag; others may
    // use the whole world.
    const bool isShutIn = m_entity.getIsLimitPos() || m_entity.getIsPlayer();
    return isShutIn ? XLimits::ofMap(world, margin) : XLimits::ofWorld(world, margin);
}

std::optional<XLimits> EntityMotion::getLimits() const {
    const BaseWorld* world = m_entity.getCurWorld();
    return world ? std::optional(limitsIn(*world, 0)) : std::nullopt;
}

void EntityMotion::place(float x, float y) {
    // Keeps the y that was asked for, even where the land height replaces it below.
    m_lastSetY = y;
    EntArmature* render = m_entity.getMainRender();
    if (render && render->getParent() == &m_entity) render->setPositionY(m_entity.getFlyHeight());
    const BaseWorld* world = m_entity.getCurWorld();
    if (!world || m_entity.getIsActivatePreparing()) return m_entity.setPositionLowLevel(x, y);

    const XLimits limits = limitsIn(*world, static_cast<float>(world->getRoadEdgeOffsetX()));
    x = limits.clamp(x);
    const bool isWall = world->isWall(x);
    const bool isStopped = isWall || limits.isAtOrBeyond(x);
    // At a wall only the height changes, and the old x stays. The test uses the clamped x, so the
    // limits come first.
    if (isWall) {
        m_entity.setPositionY(y);
    } else {
        if (!isInAir()) {
            y = world->getLandHeight(x);
            m_entity.setCurOnGroundHeight(y);
        }
        m_entity.setPositionLowLevel(x, y);
    }
    if (!isStopped || !m_entity.getShouldUpdateMovePhysical()) return;
    // An endless walk has no distance, so endDistanceMove returns early for it and wouldn't stop
    // the sound at a limit.
    if (!isWall) m_entity.body().stopMoveSound();
    endDistanceMove();
}

float EntityMotion::getGroundY(float x) const {
    const BaseWorld* world = worldOf(m_entity);
    if (!world || m_entity.getIsActivatePreparing()) return m_entity.getPositionY();
    return world->getLandHeight(limitsIn(*world, 0).clamp(x));
}

void EntityMotion::followLand() {
    const BaseWorld* world = worldOf(m_entity);
    const float x = m_entity.getPositionX();
    if (!world || world->isWall(x)) return;
    m_entity.setCurOnGroundHeight(world->getLandHeight(x));
    m_entity.setPositionY(m_entity.getCurOnGroundHeight());
}

void EntityMotion::followMainBone() {
    const float x = m_entity.getMainBonePosX();
    m_entity.getMainRender()->takeBackTravel();
    m_entity.setPosition(x, m_entity.getPositionY());
}

void EntityMotion::updateWalk(float dt, const Vec2& drift) {
    if (!m_entity.getShouldUpdateMovePhysical()) {
        // The count restarts whenever the state doesn't let the fighter walk. Being frozen returns
        // further down without this reset, so a frozen walk goes on with what was left.
        m_movedDistance = 0;
        return;
    }
    if (m_entity.getIsFrozen()) return;
    // The world has found something solid in its way.
    if (!m_entity.getIsCanMove()) return endDistanceMove();
    if (m_entity.getCurCollisionObjSet().empty() || m_entity.getCurInteractResis() >= 1)
        m_entity.setCurInteractResis(0);
    // Resistance slows the walk but not the drift: at speed 200, a step of 0.1 and resistance
    // 0.25, the walk gives 15. A resistance of 1 or more was set to 0 above, so it can't halt or
    // reverse the walk.
    const float dx = moveVelocity.x * dt * (1 - m_entity.getCurInteractResis()) + drift.x;
    m_entity.setPosition(m_entity.getPositionX() + dx,
                         m_entity.getPositionY() + moveVelocity.y * dt + drift.y);
    countMoved(dx);
}

float EntityMotion::getWayLeft() const {
    if (m_moveDistance <= 0 || !m_entity.isInMoveState()) return 0;
    // The sign comes from the velocity: with a distance of 100, 30 covered and a velocity to the
    // left, the result is -70.
    return std::copysign(m_moveDistance - std::fabs(m_movedDistance), moveVelocity.x);
}

void EntityMotion::countMoved(float dx) {
    // Steps are added with their sign, so going back reduces the distance covered. Exactly the
    // full distance doesn't end the move yet.
    m_movedDistance += dx;
    if (std::fabs(m_movedDistance) > m_moveDistance) endDistanceMove();
}

void EntityMotion::endDistanceMove() {
    if (m_moveDistance <= 0) return;
    m_entity.body().stopMoveSound();
    // Cleared before the behaviour changes, so that a nested call from there stops at the check
    // above.
    m_moveDistance = m_movedDistance = 0;
    moveVelocity = {};
    m_entity.tryStandByBehavior(EntityIdleType::Fight);
}

void EntityMotion::updateDash(float dt) {
    if (m_entity.getShouldUpdateDashPhysical())
        m_entity.setPosition(m_entity.getStoredPosition() + dashVelocity * dt);
}

void EntityMotion::prepareRise(float height, float speedX, float startY) {
    // A height of 1750 needs a speed of sqrt(2 * 3500 * 1750) = 3500, which peaks after 1 second.
    // A height below 0 counts as 0.
    m_floatUpSpeedY = gravity::speedToReach(height);
    m_floatUpSpeedX = speedX;
    m_floatUpStartY = startY;
    m_floatUpTime = m_fallTime = 0;
}

void EntityMotion::prepareJump(float height, const Callback& onLand) {
    prepareRise(height, moveVelocity.x * kJumpSpeedFactor, m_entity.getPositionY());
    m_isLandLying = false;
    m_onLandCallback = onLand;
}

void EntityMotion::prepareKnockUp(float height, float speedX) {
    // The start is capped at two thirds of the screen height, so a fighter hit high up rises from
    // there: at a screen height of 720, from 480 at most.
    prepareRise(height, speedX, std::min(m_entity.getPositionY(), screenSize().height * 2 / 3));
    m_fallGravityScale = kKnockUpGravityScale;
    m_isLandLying = true;
}

void EntityMotion::prepareFall(float delay, const Callback& onLand) {
    m_fallStartY = m_entity.getPositionY();
    m_floatingDuration = delay;
    m_fallTime = 0;
    m_onFallLandCallback = onLand;
}

void EntityMotion::setFallStart(float speedY, float gravityScale) {
    m_fallStartSpeedY = speedY;
    m_fallGravityScale = gravityScale;
}

void EntityMotion::holdInAir() {
    if (EntityObjectState* state = m_entity.getCurState()) {
        state->setShouldUpdateFloatUpPhysical(false);
        state->setShouldUpdateFloatingPhysical(false);
    }
    // With no upward speed the time to the peak is 0, so if a state allows rising again without a
    // new prepare call, updateRise goes straight on to the fall.
    m_floatUpTime = m_floatUpSpeedY = m_floatingTime = 0;
}

void EntityMotion::updateRise(float dt) {
    const EntityObjectState* state = m_entity.getCurState();
    if (!state || !state->getShouldUpdateFloatUpPhysical()) {
        m_floatUpTime = 0;
        return;
    }
    m_floatUpTime += dt;
    if (m_floatUpTime < gravity::timeToPeak(m_floatUpSpeedY)) {
        // Assigned before the move, since isInAir reads it. It also leaves the last height reached
        // as the start of the fall.
        m_fallStartY = m_floatUpStartY + gravity::heightRisen(m_floatUpSpeedY, m_floatUpTime);
        m_entity.setPosition(m_entity.getPositionX() + m_floatUpSpeedX * dt, m_fallStartY);
        return;
    }
    holdInAir();
    // holdInAir keeps the sideways speed, so it can still be read here. A rise that had none falls
    // with the walking speed instead.
    m_fallSpeedX = m_floatUpSpeedX != 0 ? m_floatUpSpeedX : moveVelocity.x;
    m_entity.tryFallDownBehavior(0, nullptr);
}

void EntityMotion::updateFall(float dt) {
    const EntityObjectState* state = m_entity.getCurState();
    if (!state || !state->getShouldUpdateFloatingPhysical()) return;
    m_floatingTime += dt;
    // With a delay of 0.5 and steps of 0.2, the first two steps only wait and the third begins the
    // fall.
    if (m_floatingTime <= m_floatingDuration) return;

    m_floatingDuration = 0;
    m_fallTime += dt;
    // Worked out from the start each time, not added up. From 500 with no starting speed, 0.2
    // seconds at scale 1 falls 70, to 430; at the knock-up's 2.5 it falls 175, to 325. A positive
    // starting speed points down.
    const float y = m_fallStartY -
                    (m_fallStartSpeedY * m_fallTime + gravity::heightFallen(m_fallTime, m_fallGravityScale));
    if (const BaseWorld* world = worldOf(m_entity))
        m_entity.setCurOnGroundHeight(world->getLandHeight(m_entity.getPositionX()));
    if (y <= m_entity.getCurOnGroundHeight()) return _fallOnGround();
    m_entity.setPosition(m_entity.getPositionX() + m_fallSpeedX * dt, y);
}

void EntityMotion::_fallOnGround() {
    // A dead fighter keeps its state, which must not land again.
    m_entity.getCurState()->setShouldUpdateFloatingPhysical(false);
    m_floatingTime = m_fallTime = m_fallSpeedX = m_fallStartY = 0;
    // Back to plain gravity, or the next jump would fall with a knock-up's scale.
    setFallStart(0, 1);
    m_entity.setPositionY(m_entity.getCurOnGroundHeight());
    const bool isLying = std::exchange(m_isLandLying, false);
    m_entity.changeNewState(
        createState<OnGroundState>(m_entity, isLying ? EntityOnGroundType::Lying : EntityOnGroundType::Feet));
    // Taken out first, since either may start the next jump.
    const Callback jumpDone = std::exchange(m_onLandCallback, nullptr);
    const Callback fallDone = std::exchange(m_onFallLandCallback, nullptr);
    for (const Callback* done : {&jumpDone, &fallDone})
        if (*done) (*done)();
}

}  // namespace Orvanta
