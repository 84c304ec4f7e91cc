#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class EntityObject;
class SkillObject;

// The force of one hit on one body: big ones are moved less, small ones more.
struct Blow {
    Blow(const SkillObject& skill, const EntityObject& victim, const Vec2& hitPos);

    // Somewhat at random, away from the striker; straight up when it was struck behind its far edge.
    void throwUp(EntityObject& victim) const;

    float distance = 0;
    float height = 0;
    float speedX = 0;
    float inBreakTime = 0;
    bool isIgnoreResist = false;

    Vec2 hitPos;
    float sourceX = 0;
    float sourceHeight = 0;
    LogicDir sourceDir = LogicDir::Right;
};

}  // namespace Orvanta
