/*
 * Keeps attackers and those they touch from standing inside each other. shoveAside() pushes
 * objects out over a short time and leaves the attacker where it is, while shoveAhead() corrects
 * positions at once and may move both. Both go through the attacker's current collision set, and
 * shoveAhead() leaves the decision who yields to separate().
 */
#include "battle/actors/states/shoving.h"

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {
namespace {

float areaOf(const Rect& box) {
    return box.size.width * box.size.height;
}

// The part of the overlap that the attacker gives back.
float shareOf(const EntityObject& attacker, const EntityObject& other) {
    // With areas of 300 and 100 the attacker's share is 0.75, and the other is left with 0.25. A
    // share of 1 puts the whole overlap on the attacker.
    const float own = areaOf(attacker.getHitBox());
    const float both = own + areaOf(other.getHitBox());
    return other.getIsSkillThrough() && !other.getIsInBati() && both > 0 ? own / both : 1;
}

bool canBeShoved(const EntityObject& other) {
    return !other.getIsTrap() && !other.getIsNoAttackColMove() && other.getIsCanMove() &&
           other.getIsCanBeAttack() && !other.isDeadOrDying();
}

// The two sides are no mirror images.
void separate(EntityObject& attacker, EntityObject& other, float overlap) {
    const bool facesRight = attacker.getCurFaceDir() != LogicDir::Left;
    const float share = shareOf(attacker, other);
    bool attackerYields = !attacker.getIsNoAttackColMove();
    bool otherYields = false;
    // Against one who attacks too, both yield or neither does: an attacker with the skill-through
    // flag yields when it faces right, one without it when it faces left.
    if (other.isInAttackState()) {
        attackerYields = attackerYields && attacker.getIsSkillThrough() == facesRight;
        otherYields = attackerYields;
    } else {
        // A boss yields only with the skill-through flag. Before someone who moves, the attacker
        // yields only if it faces right and bears the whole overlap.
        attackerYields = attackerYields && (!attacker.getIsBoss() || attacker.getIsSkillThrough()) &&
                         (!other.isInMoveState() || (facesRight && share == 1));
        otherYields = share < 1 && canBeShoved(other);
    }
    // Facing right with an overlap of 40 and a share of 0.75, the attacker goes back 30 and the
    // other goes on 10.
    const float ahead = facesRight ? overlap : -overlap;
    if (attackerYields) attacker.setPositionX(attacker.getPositionX() - ahead * share, false);
    if (otherYields) other.setPositionX(other.getPositionX() + ahead * (1 - share), true);
}

}  // namespace

bool checkEntSkillIsCanThrough(const EntityObject& entity) {
    return entity.getCurCampType() != CampType::Player && !entity.getIsPlayer() && !entity.getIsBoss();
}

void shoveAside(EntityObject& attacker) {
    constexpr float kSeconds = 0.2f;
    for (LogicObject* object : attacker.getCurCollisionObjSet()) {
        const auto* other = dynamic_cast<const EntityObject*>(object);
        if (other && (other->isInAttackState() || other->isDeadOrDying())) continue;
        const float distance = attacker.getPositionX() - object->getPositionX();
        const float overlap = attacker.getCollisionWidth() / 2 - std::fabs(distance);
        // With a width of 80, an attacker at 100 and an object at 90, the overlap is 40 - 10 = 30
        // and the object is pushed 30 to the left. One at the very same place goes right.
        if (overlap > 0) object->move({distance > 0 ? -overlap : overlap, 0}, kSeconds);
    }
}

void shoveAhead(EntityObject& attacker) {
    if (checkEntSkillIsCanThrough(attacker)) return;
    const Rect own = attacker.getHitBox();
    for (LogicObject* object : attacker.getCurCollisionObjSet()) {
        auto* other = dynamic_cast<EntityObject*>(object);
        if (!other) continue;
        const Rect box = other->getHitBox();
        const float overlap = attacker.getCurFaceDir() == LogicDir::Left ? box.getMaxX() - own.getMinX()
                                                                         : own.getMaxX() - box.getMinX();
        if (overlap > 0) return separate(attacker, *other, overlap);
    }
}

}  // namespace Orvanta
