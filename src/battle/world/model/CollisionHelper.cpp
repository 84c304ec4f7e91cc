#include "battle/world/model/CollisionHelper.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "player/rules/FightRules.h"

namespace Orvanta {
namespace {

// Null unless the battle is in a ring.
const Road* currentRing() {
    const GameWorld* world = GameFrame::currentWorld();
    return world && world->getIsRing() ? world : nullptr;
}

bool meetsAcrossSeam(const Road& ring, Rect& moved, const Rect& other) {
    const float span = ring.getRingMax() - ring.getRingMin();
    for (const auto& [seam, shift] :
         {std::pair(ring.getRingMin(), span), std::pair(ring.getRingMax(), -span)}) {
        if (!CollisionHelper::isInSegment(seam, moved.getMinX(), moved.getMaxX())) continue;
        moved.origin.x += shift;
        if (moved.intersectsRect(other)) return true;
    }
    return false;
}

Vec2 middleOf(const Rect& box) {
    return {box.getMidX(), box.getMidY()};
}

}  // namespace

bool CollisionHelper::hasCollisionOfTwoEntity(EntityObject* one, EntityObject* other) {
    if (!one->shouldCheckCollision() || !other->shouldCheckCollision()) return false;
    if (getRalationTypeByCampType(one->getCurCampType(), other->getCurCampType()) == CampRelation::Same)
        return false;
    Rect oneBox = one->getHitBox(), otherBox = other->getHitBox();
    return hasCollisionOfTwoBox(oneBox, otherBox);
}

bool CollisionHelper::hasCollisionOfTwoBox(Rect& one, Rect& other) {
    if (one.intersectsRect(other)) return true;
    const Road* ring = currentRing();
    return ring && (meetsAcrossSeam(*ring, one, other) || meetsAcrossSeam(*ring, other, one));
}

bool CollisionHelper::hasCollisionOfSkillAndEntity(SkillObject* skill, IHitableObj* target, Vec2& hitPos,
                                                   Vec2& dir) {
    Rect skillBox = skill->getHitBox(), targetBox = target->getHitBox();
    if (!hasCollisionOfTwoBox(skillBox, targetBox)) return false;
    dir = middleOf(targetBox) - middleOf(skillBox);
    hitPos = middleOf(getIntersectRect(skillBox, targetBox));
    if (const Road* ring = currentRing()) Road::modifyPos(ring->getRingMin(), ring->getRingMax(), hitPos.x);
    return true;
}

Rect CollisionHelper::getIntersectRect(const Rect& one, const Rect& other) {
    if (!one.intersectsRect(other)) return {};
    const float x = std::max(one.getMinX(), other.getMinX());
    const float y = std::max(one.getMinY(), other.getMinY());
    return {x, y, std::min(one.getMaxX(), other.getMaxX()) - x, std::min(one.getMaxY(), other.getMaxY()) - y};
}

float CollisionHelper::getCollisionResis(EntityObject* one, EntityObject* other) {
    return one->getIsTrap() || other->getIsTrap() ? 0 : 0.5f;
}

}  // namespace Orvanta
