#pragma once

#include "engine/base/Geometry.h"

namespace Orvanta {

class EntityObject;
class IHitableObj;
class SkillObject;

// Whether things of the current battle touch, also across the seam of a ring.
class CollisionHelper {
public:
    // Entities of one camp never do.
    static bool hasCollisionOfTwoEntity(EntityObject* one, EntityObject* other);
    // A box that lies on the seam may be moved round the ring by the test.
    static bool hasCollisionOfTwoBox(Rect& one, Rect& other);
    // `dir` leads from the skill's middle to the target's.
    static bool hasCollisionOfSkillAndEntity(SkillObject* skill, IHitableObj* target, Vec2& hitPos,
                                             Vec2& dir);
    // All zero when they don't meet.
    static Rect getIntersectRect(const Rect& one, const Rect& other);
    static float getCollisionResis(EntityObject* one, EntityObject* other);
    static bool isInSegment(float value, float low, float high) { return low <= value && value <= high; }
};

}  // namespace Orvanta
