/*
 * Answers questions about who and what is near an entity: targets, allies, the player and doors.
 * The target searches share one walk over both camps of the entity's world and one test of who
 * counts as a target, and differ in what they do with each hit. The searches for allies and doors
 * use the current world of the GameFrame instead. Nothing is remembered between calls, so each
 * answer holds for the moment only.
 */
#include "battle/actors/ai/AITargets.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "core/layout/ScreenHelpers.h"
#include "player/rules/FightRules.h"

namespace Orvanta {
namespace {

// An empty list allows everything; otherwise the value must be in it.
bool isFilteredOut(const std::vector<std::string>& allowed, const std::string& value) {
    return !allowed.empty() && std::ranges::find(allowed, value) == allowed.end();
}

// Hostility is judged from the entity's own camp, which is why the walk below can offer it both
// camps, its friends included.
bool isTarget(EntityObject* entity, EntityObject* candidate) {
    return getRalationTypeByCampType(entity->getCurCampType(), candidate->getCurCampType()) ==
               CampRelation::Hostile &&
           !candidate->isDeadOrDying() && candidate->getIsCanBeAttack() && candidate->isVisible() &&
           !checkTargetNameIsFilterOut(entity, candidate) && !checkTargetTypeIsFilterOut(entity, candidate);
}

// Without a world nobody is visited, so callers keep the values they started with.
void forEachTarget(EntityObject* entity, auto visit) {
    const BaseWorld* world = entity->getCurWorld();
    if (!world) return;
    for (const EntitySet* camp : {&world->getSelfObjSet(), &world->getEnemyObjSet()})
        for (EntityObject* candidate : *camp)
            if (isTarget(entity, candidate)) visit(candidate);
}

// The first of the nearest.
struct Nearest {
    void consider(EntityObject* entity, EntityObject* candidate) {
        const float gap = std::abs(getTwoLogicObjDistance(entity, candidate));
        // Starting from kNoTarget, any real gap wins. The strict comparison keeps the earlier of
        // two equally near candidates.
        if (gap < distance) *this = {candidate, gap};
    }

    EntityObject* target = nullptr;
    float distance = kNoTarget;
};

}  // namespace

EntityObject* getNearestTarget(EntityObject* entity) {
    const bool isMonster = entity->getCurCampType() == CampType::Enemy;
    EntityObject* preferred = nullptr;
    Nearest nearest;
    forEachTarget(entity, [&](EntityObject* candidate) {
        if (preferred) return;
        // Each player met gets its own draw, so with one player a monster prefers it half the
        // time, and with two it prefers one of them in three cases of four. The draw comes first
        // in the condition and so uses up a random number for other candidates too. Repeated calls
        // can give different targets.
        if (Random::unit() > 0.5 && isMonster && candidate->getIsPlayer()) preferred = candidate;
        nearest.consider(entity, candidate);
    });
    return preferred ? preferred : nearest.target;
}

// Leaves out the preference for players, so the distance may belong to another target than the one
// getNearestTarget() returns. A target at the same x counts as being to the left.
float getNearestTargetDistance(EntityObject* entity, LogicDir& dir) {
    Nearest nearest;
    forEachTarget(entity, [&](EntityObject* candidate) { nearest.consider(entity, candidate); });
    if (nearest.target)
        dir = nearest.target->getPositionX() > entity->getPositionX() ? LogicDir::Right : LogicDir::Left;
    return nearest.distance;
}

void getAroundTargetNum(EntityObject* entity, int& left, int& right) {
    forEachTarget(entity, [&](EntityObject* candidate) {
        const float gap = getTwoLogicObjDistance(entity, candidate);
        // A gap of zero belongs to neither side and is not counted. A negative gap means that the
        // candidate is on the right.
        if (gap != 0 && std::abs(gap) < phoneSize.width / 2 && candidate->checkIsInScreen())
            ++(gap < 0 ? right : left);
    });
}

bool isWorthFighting(const EntityObject* target) {
    return target && !target->isDeadOrDying() && !target->getName().empty() && target->getIsCanBeAttack();
}

// Without a target the distance is kNoTarget, the largest float, so no smaller seek range reaches
// it.
bool isDetectEnemy(EntityObject* entity) {
    LogicDir dir = LogicDir::Right;
    return getNearestTargetDistance(entity, dir) < entity->getSeekRange();
}

bool isDetectEnemyByScreenRange(EntityObject* entity) {
    LogicDir dir = LogicDir::Right;
    const float distance = getNearestTargetDistance(entity, dir);
    if (distance == kNoTarget) return false;
    // Puts the near side of the target on the screen by adding the signed gap to the entity's
    // screen position. With a width of 1000, an entity at 900 sees a target 50 to its right, at
    // 950, but not one 200 away, at 1100.
    const float way = distance * signOf(dir), screenX = entity->convertToWorldSpace({}).x + way;
    return way > 0 ? screenX < phoneSize.width : screenX > 0;
}

bool checkTargetNameIsFilterOut(EntityObject* entity, EntityObject* candidate) {
    return isFilteredOut(entity->getMapAiParam().targetNames, candidate->getName());
}

bool checkTargetTypeIsFilterOut(EntityObject* entity, EntityObject* candidate) {
    return isFilteredOut(entity->getMapAiParam().targetTypes, candidate->getEntId());
}

std::vector<EntityObject*> getTargetsWithRange(CampType camp, float x, float range) {
    std::vector<EntityObject*> near;
    // Measures between positions, not hit boxes, and leaves out an entity exactly at the range. A
    // range of 0 therefore finds nobody.
    if (const GameWorld* world = GameFrame::currentWorld())
        for (EntityObject* entity : world->getEntSetByCampID(camp))
            if (std::abs(entity->getPositionX() - x) < range) near.push_back(entity);
    return near;
}

float getDisWithPlayer(EntityObject* entity) {
    const EntityObject* player = entity->getCurWorld() ? entity->getCurWorld()->getPlayer() : nullptr;
    return player ? entity->getPositionX() - player->getPositionX() : 0;
}

float findNearestDoorDis(EntityObject* entity) {
    float nearest = kNoTarget;
    if (const GameWorld* world = GameFrame::currentWorld())
        for (const float doorX : world->getDoorPosXVec())
            if (const float way = doorX - entity->getPositionX(); std::abs(way) < std::abs(nearest))
                nearest = way;
    return nearest;
}

}  // namespace Orvanta
