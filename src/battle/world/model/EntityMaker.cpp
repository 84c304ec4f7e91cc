#include "battle/world/model/EntityMaker.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/EntranceTypes.h"
#include "battle/world/model/BaseWorld.h"
#include "config/tables/ParameterTables.h"
#include "core/base/Logging.h"

namespace Orvanta {
namespace {

void scaleBy(EntityObject& entity, float x, float y) {
    entity.setScale(entity.getScaleX() * x, entity.getScaleY() * y);
}

void standAt(EntityObject& entity, float height) {
    entity.setCurOnGroundHeight(height);
    entity.setPositionY(height);
}

void setFlags(EntityObject& entity, const AddEntityParam& param) {
    entity.setIsCanBeAttack(param.isCanBeAttack);
    entity.setIsBystander(!param.isCanBeAttack);
    entity.setIsCanBeTouch(param.isCanBeTouch);
    entity.setCollisionResis(param.collisionResis);
    if (param.collisionResis >= 1) entity.setIsCanbeThrough(false);
    entity.setIsSkillThrough(param.isSkillThrough);
    entity.setIsNoAttackColMove(param.isNoAttackColMove);
    entity.setIsBoss(param.isBoss);
    entity.setIsBgNpc(param.isBgNpc);
    entity.setDropId(param.dropId);
    entity.setIsLimitPos(param.isLimitPos);
    entity.setIsLimitDoor(param.isLimitDoor);
}

void prepareAppearance(EntityObject& entity, const AddEntityParam& param) {
    const int kind = param.enterParam.appearType;
    if (kind != kAppearPlain && kind != kAppearHeld) entity.setVisible(kind == kAppearFromAfar);
    if (kind == kAppearPopUp || kind == kAppearFromAfar || kind == kAppearHeld)
        entity.setPositionLowLevel(entity.getPositionX(), param.posY);
    if (kind == kAppearFromAfar) entity.playAnimForbidUpdateIdle(param.enterParam.waitActName, true);
}

void prepareOtherPlayer(EntityObject& entity, const BaseWorld& world, CampType camp) {
    entity.setIsCanBeAttack(true);
    entity.setCollisionResis(0.5f);
    scaleBy(entity, world.getRoleScale(), world.getRoleScale());
    entity.setFaceDir(camp == CampType::Player ? LogicDir::Right : LogicDir::Left);
    entity.setCurCampType(camp);
    entity.setIsLimitPos(false);
}

}  // namespace

EntityObject* makeMapEntity(const BaseWorld& world, const AddEntityParam& param) {
    EntityObject* entity = EntityCreateHelper::createNpcById(param.id, param.name, param.level, param.isBoss);
    if (!entity) {
        LogError("BaseWorld", ("no such NPC: " + param.id).c_str());
        return nullptr;
    }
    entity->setPosition(world.getXOfPlace(param.posX), param.posY);
    entity->setLocalZOrder(param.zOrder);
    setFlags(*entity, param);
    if (param.isBoss) entity->changeShadowToHalo(false);
    if (entity->getActionInfo().hideShadow) entity->hideShadow();
    scaleBy(*entity, world.getRoleScale() * param.scaleX, world.getRoleScale() * param.scaleY);
    entity->setFaceDir(static_cast<LogicDir>(param.faceDir));
    entity->setCurCampType(static_cast<CampType>(param.campType));
    if (!entity->getIsTrap()) standAt(*entity, world.getLandHeight(param.posX));
    entity->getEnterWorldParam() = param.enterParam;
    entity->setMapAiParam(param.mapAIParam);
    entity->setHasHpStrip(param.hasHpStrip);
    prepareAppearance(*entity, param);
    if (!param.AIDataId.empty()) entity->excuteNpcAI(param.AIDataId);
    if (!param.scriptName.empty()) entity->initLuaScript(param.scriptName);
    entity->setGroupId(param.groupId);
    return entity;
}

EntityObject* makeArenaOpponent(const BaseWorld& world, const OfflineOppEntData* data, float x) {
    constexpr float kDistance = 1000;
    constexpr float kArenaMiddle = 800;
    EntityObject* entity = EntityCreateHelper::createArenaEntity(data);
    if (!entity) return nullptr;
    entity->setPosition(x + kDistance, 100);
    entity->setIsBoss(true);
    entity->changeShadowToHalo(false);
    entity->setPerHpOne(entity->getHpProperty().getProperty());
    prepareOtherPlayer(*entity, world, CampType::Enemy);
    standAt(*entity, world.getLandHeight(kArenaMiddle));
    entity->setName("pvpOppEnt");
    entity->excuteNpcAI("PvpOppAI");
    entity->setMapAiParam(EntityCreateHelper::playerSuperArmor());
    return entity;
}

EntityObject* makeRaidTeammate(const BaseWorld& world, const OfflineOppEntData* data) {
    EntityObject* entity = EntityCreateHelper::createOfflineOppEntity(data);
    if (!entity) return nullptr;
    entity->setPosition(700, 200);
    prepareOtherPlayer(*entity, world, CampType::Player);
    entity->setIsBgNpc(false);
    entity->excuteNpcAI("RaidTeamerAI");
    entity->setHasHpStrip(true);
    return entity;
}

}  // namespace Orvanta
