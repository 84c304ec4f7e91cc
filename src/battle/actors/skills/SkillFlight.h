#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class SkillObject;

// Where a skill object is, and how it flies on.
class SkillFlight {
public:
    explicit SkillFlight(SkillObject& skill) : m_skill(skill) {}

    // Notes where the caster stands, and waits out of sight for the cast.
    void start();
    void placeAtCast();
    void update(float dt);

    const Vec2& getPosition() const { return m_position; }
    void setPosition(const Vec2& position);
    // Ends the spin of a caster who throws himself.
    void rightSource();

    Vec2 speed;
    // Degrees, and degrees a second.
    float rotation = 0;
    float rotateSpeed = 0;
    // Where the parent was at this object's creation, and where the parent's caster stood at its start.
    Vec2 parentPos;
    std::optional<Vec2> parentEntBase;
    Vec2 entBase;

private:
    Vec2 besideOf(const Vec2& base) const;
    void followSource();
    void flyInLine(float dt);
    void flyInCurve(float dt);
    void land();
    void spinSource(float dt);
    void turnToTarget();
    void pointAhead();

    SkillObject& m_skill;
    Vec2 m_position;
    float m_landHeight = 0;
    Vec2 m_savedAnchorPoint;
    bool m_isSpinning = false;
};

}  // namespace Orvanta
