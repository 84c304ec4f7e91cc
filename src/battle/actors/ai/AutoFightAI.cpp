/*
 * Chooses what a self-playing character does next: fight an enemy within seek range, else go to
 * the nearest target, else walk towards a door. The base class calls decide() when no sub-agent
 * runs, and the other overrides when one reports. They meet in advance(), which tries a target
 * before the exit.
 */
#include "battle/actors/ai/AutoFightAI.h"

#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/BaseWorld.h"
#include "config/records/SkillRecords.h"

namespace Orvanta {
namespace {

constexpr float kLookAhead = 20;
constexpr float kGapBeforeLimit = 150;
// Beyond a door, which lets through who stands to its right.
constexpr float kThreshold = 20;

// Turns at the ends of the road.
LogicDir withinBounds(LogicDir dir, const EntityObject& entity, const BaseWorld& world) {
    if (world.getIsRing()) return dir;
    // The limit positions count only when both the map and the entity are limited; otherwise the
    // world's own ends do.
    const bool isLimited = world.getIsMapLimitState() && entity.getIsLimitPos();
    const float ahead = entity.getPositionX() + kLookAhead;
    // With this end at 1000, an entity at 980 looks ahead to exactly 1000 and is turned left.
    if (ahead >= (isLimited ? world.getMaxLimitLogicPos() : static_cast<float>(world.getWorldMaxLogicPos())))
        return LogicDir::Left;
    if (ahead <= (isLimited ? world.getMinLimitLogicPos() : static_cast<float>(world.getWorldMinLogicPos())))
        return LogicDir::Right;
    return dir;
}

}  // namespace

void AutoFightAI::decide() {
    if (isDetectEnemy(getEntityObject()))
        startFight();
    else if (!getEntityObject()->isInAttackState())
        advance();
}

void AutoFightAI::onMoveFinished() {
    isDetectEnemy(getEntityObject()) ? startFight() : advance();
}

void AutoFightAI::onFightFinished() {
    EntityObject* entity = getEntityObject();
    // A current skill that allows movement sends the entity on before its SP or the enemies are
    // looked at.
    if (const SkillCompositeInfo* skill = entity->getCurSkillCompositeInfo(); skill && skill->isCanMove)
        return advance();
    if (!hasFullSp() || !isDetectEnemyByScreenRange(entity)) return wait();
    // Without this way out it would stand until an enemy that it sees came near.
    if (!isDetectEnemy(entity)) return advance();
    if (feelsLikeBurst()) castBurstSkill();
}

void AutoFightAI::onNeedApproach() {
    const EntityObject& entity = *getEntityObject();
    // Only these states may pass into a walk; in any other the entity waits first.
    entity.isInStandByState() || entity.isInMoveState() || entity.isInAttackPreEndState() ? advance()
                                                                                          : wait();
}

void AutoFightAI::advance() {
    if (!moveToNearestTarget()) walkToExit();
}

void AutoFightAI::walkToExit() {
    EntityObject* entity = getEntityObject();
    const BaseWorld* world = entity->getCurWorld();
    if (!world) return wait();
    const float nearest = findNearestDoorDis(entity);
    // Within 20 of a door, on either side, the goal becomes a point 20 to the right: -12 turns
    // into 20, while -300 stays. Without doors the value is kNoTarget, and the entity heads right
    // unless an end of the road turns it.
    const float door = std::abs(nearest) < kThreshold ? kThreshold : nearest;
    const LogicDir dir = withinBounds(door > 0 ? LogicDir::Right : LogicDir::Left, *entity, *world);
    if (!world->getIsMapLimitState()) return AIHelper::moveBy(this, door, moveType(), dir, Bumps::stop);
    // On a limited map the way leads to 150 before the limit instead of to the door: a limit of
    // 2000 and an x of 1500 give 350. At or past that point no new move starts.
    const float way = world->getMaxLimitPosa() - kGapBeforeLimit - entity->getPositionX();
    if (way > 0) AIHelper::moveBy(this, way, moveType(), dir, Bumps::stop);
}

}  // namespace Orvanta
