#include "battle/world/model/fight/Collisions.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/field/FZObject.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/world/model/CollisionHelper.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"

namespace Orvanta {
namespace {

// Boxes that overlap by more than this block whichever way one faces.
constexpr float kDeepOverlap = 30;

float overlapOf(const Rect& one, const Rect& other) {
    return CollisionHelper::getIntersectRect(one, other).size.width;
}

void block(const EntityObject& blocker, EntityObject& mover) {
    if (blocker.getIsCanbeThrough() || !mover.getIsCanMove()) return;
    const bool isToTheRight = blocker.getPositionX() >= mover.getPositionX();
    const float overlap = overlapOf(blocker.getHitBox(), mover.getHitBox());
    if (overlap > kDeepOverlap && blocker.getIsTrap())
        mover.setPositionX(mover.getPositionX() + (isToTheRight ? -overlap : overlap));
    else if (overlap > kDeepOverlap || (isToTheRight && mover.getCurFaceDir() == LogicDir::Right))
        mover.setIsCanMove(mover.getPositionY() >= blocker.getHitBox().getMinY());
}

void touch(EntityObject& entity, EntityObject& other) {
    entity.setCurInteractResis(other.getCollisionResis());
    entity.addCollisionObjToSet(&other);
}

void collide(EntityObject& own, EntityObject& enemy) {
    if (!CollisionHelper::hasCollisionOfTwoEntity(&own, &enemy)) {
        own.removeCollisionObjFromSet(&enemy);
        enemy.removeCollisionObjFromSet(&own);
        return;
    }
    touch(own, enemy);
    touch(enemy, own);
    block(own, enemy);
    block(enemy, own);
}

bool isSolid(const EntityObject& entity) {
    return !entity.getIsDie() && entity.getIsCanBeAttack();
}

void blockBySign(const FZObject& sign, EntityObject& player) {
    if (sign.getIsDie() || sign.getIsCanbeThrough() || !player.getIsCanMove()) return;
    Rect playerBox = player.getHitBox(), signBox = sign.getHitBox();
    if (!CollisionHelper::hasCollisionOfTwoBox(playerBox, signBox)) return;
    const LogicDir towardsSign =
        sign.getPositionX() >= player.getPositionX() ? LogicDir::Right : LogicDir::Left;
    if (player.getCurFaceDir() == towardsSign || overlapOf(playerBox, signBox) > kDeepOverlap)
        player.setIsCanMove(false);
}

void hitEntity(SkillObject& skill, EntityObject& entity, float dt) {
    Vec2 hitPos, dir;
    if (entity.getIsCanBeAttack() && skill.isCollisionWithEntity(&entity) &&
        CollisionHelper::hasCollisionOfSkillAndEntity(&skill, &entity, hitPos, dir))
        skill.onHitEntity(&entity, dt, hitPos, dir);
}

// A list of their own, since the script of one that is hit may change the scenery.
RefVector<EnvObject> hitableObjects(GameWorld& world) {
    RefVector<EnvObject> objects;
    for (const auto& object : world.getEnvObjectsOfLayer(kRoadLayer))
        if (object->isCanbeHit() && object->isVisible() && !object->getIsDie()) objects.pushBack(object);
    for (const auto& [name, sign] : world.getFZObjects())
        if (sign->getIsCanbeHit()) objects.pushBack(sign);
    for (const auto& [id, treasure] : world.getTreasureObjs())
        if (treasure->getIsCanbeHit()) objects.pushBack(treasure);
    return objects;
}

void hitObjects(GameWorld& world, SkillObject& skill) {
    Vec2 hitPos, dir;
    for (const auto& object : hitableObjects(world))
        if (CollisionHelper::hasCollisionOfSkillAndEntity(&skill, object, hitPos, dir))
            object->onBeHit(&skill, HitEffectType{}, hitPos, dir);
}

}  // namespace

void _updateEntCollision(GameWorld& world) {
    world.forEachEntity([](EntityObject& entity) { entity.setIsCanMove(true); });
    for (const auto& own : world.getSelfObjSet())
        for (const auto& enemy : world.getEnemyObjSet())
            if (isSolid(*own) && isSolid(*enemy)) collide(*own, *enemy);
    for (const auto& [name, sign] : world.getFZObjects()) blockBySign(*sign, *world.getPlayer());
}

void _updateSkillCollision(GameWorld& world, float dt) {
    for (const auto& skill : RefVector(world.getSkillObjects())) {
        if (!skill->isJoinCollision() || skill->getNeedDelete()) continue;
        world.forEachEnemy([&](EntityObject& enemy) {
            if (enemy.getIsFirstActivate() || enemy.getEnterWorldParam().canBeBreak)
                hitEntity(*skill, enemy, dt);
        });
        world.forEachSelfObj([&](EntityObject& own) { hitEntity(*skill, own, dt); });
        if (skill->getSourceEntityObject() == world.getPlayer()) hitObjects(world, *skill);
        skill->onCheck();
    }
}

}  // namespace Orvanta
