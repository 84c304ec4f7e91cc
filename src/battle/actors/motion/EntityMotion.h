#pragma once

#include "battle/actors/motion/XLimits.h"

namespace Orvanta {

class EntityObject;

// Where a fighter may stand, and how it walks, dashes, rises and falls while its state lets it.
class EntityMotion {
public:
    using Callback = std::function<void()>;

    explicit EntityMotion(EntityObject& entity) : m_entity(entity) {}

    void place(float x, float y);
    // Those that hold for this fighter now; none without a world.
    std::optional<XLimits> getLimits() const;
    // What `place` was last asked for.
    float getLastSetY() const { return m_lastSetY; }
    // Under this x; while it enters, wherever it is.
    float getGroundY(float x) const;
    void followLand();
    // Takes the fighter to where the movement has carried its body.
    void followMainBone();

    // `drift` moves it besides.
    void updateWalk(float dt, const Vec2& drift = {});
    // 0 goes on until it is stopped.
    void setMoveDistance(float distance) { m_moveDistance = distance; }
    // What is still to come of a walk with a distance, below 0 to the left.
    float getWayLeft() const;
    // Ends the move when its distance is covered.
    void countMoved(float dx);
    void endDistanceMove();
    void updateDash(float dt);

    bool isInAir() const { return m_fallStartY > 0; }
    void prepareJump(float height, const Callback& onLand);
    void prepareKnockUp(float height, float speedX);
    void prepareFall(float delay, const Callback& onLand);
    // Of the next landing's fall alone.
    void setFallStart(float speedY, float gravityScale);
    void setAirSpeedX(float speed) { m_floatUpSpeedX = m_fallSpeedX = speed; }
    // Hangs where it is.
    void holdInAir();
    void updateRise(float dt);
    void updateFall(float dt);

    Vec2 moveVelocity;
    Vec2 dashVelocity;

private:
    XLimits limitsIn(const BaseWorld& world, float margin) const;
    void prepareRise(float height, float speedX, float startY);
    void _fallOnGround();

    EntityObject& m_entity;
    float m_lastSetY = 0;
    float m_moveDistance = 0;
    float m_movedDistance = 0;

    float m_floatUpTime = 0;
    float m_floatUpSpeedX = 0;
    float m_floatUpSpeedY = 0;
    float m_floatUpStartY = 0;

    float m_floatingTime = 0;
    float m_floatingDuration = 0;
    float m_fallTime = 0;
    // Above 0 exactly while it is in the air.
    float m_fallStartY = 0;
    float m_fallSpeedX = 0;
    float m_fallStartSpeedY = 0;
    float m_fallGravityScale = 1;
    bool m_isLandLying = false;
    Callback m_onLandCallback;
    Callback m_onFallLandCallback;
};

}  // namespace Orvanta
