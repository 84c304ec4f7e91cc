#include "battle/world/scene/NpcSpawner.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/EntranceTypes.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "core/base/Logging.h"

namespace Orvanta {

namespace {

AddEntityParam testParam(const char* id, float x, const std::string& name,
                         const NpcSpawner::Entrance& entrance) {
    AddEntityParam param;
    param.id = id;
    param.name = name;
    param.posX = x;
    param.faceDir = static_cast<int>(LogicDir::Left);
    param.campType = static_cast<int>(CampType::Enemy);
    param.enterParam.activateType = entrance.activateType;
    param.enterParam.appearType = entrance.appearType;
    param.enterParam.activatePos = entrance.activatePos;
    return param;
}

AddEntityParam smallAndScripted(AddEntityParam param) {
    param.scriptName = "AI_Normal";
    param.scaleX = param.scaleY = 0.7f;
    return param;
}

void prepareEntrance(EntityObject& entity, const AddEntityParam& param) {
    entity.setEnterWorldParam(param.enterParam);
    if (param.enterParam.appearType == kAppearFromAfar) {
        entity.setPositionLowLevel(param.posX, param.posY);
        entity.playAnimation(param.enterParam.waitActName, true);
    } else if (param.enterParam.appearType != kAppearPlain) {
        entity.setVisible(false);
    }
}

}  // namespace

EntityObject* NpcSpawner::addEntityByParam(const AddEntityParam& param) {
    const GameWorld* world = m_frame.getWorld();
    const int playerLevel = m_frame.getPlayer() ? m_frame.getPlayer()->getCurLev() : 1;
    EntityObject* entity = world ? EntityCreateHelper::createNpcById(
                                       param.id, param.name, param.level == -1 ? playerLevel : param.level)
                                 : nullptr;
    if (!entity) {
        LogError("addEntityByParam", ("no NPC " + param.id).c_str());
        return nullptr;
    }
    entity->setCurOnGroundHeight(world->getLandHeight(param.posX));
    entity->setPositionLowLevel(param.posX, entity->getCurOnGroundHeight());
    entity->setLocalZOrder(param.zOrder);
    entity->setCurFrame(&m_frame);
    entity->setIsCanBeAttack(param.isCanBeAttack);
    entity->setScale(world->getRoleScale() * param.scaleX * entity->getScaleX(),
                     world->getRoleScale() * param.scaleY * entity->getScaleY());
    entity->setInitFaceDir(static_cast<LogicDir>(param.faceDir));
    entity->setCurCampType(static_cast<CampType>(param.campType));
    entity->setIsLimitPos(param.isLimitPos);
    entity->setIsLimitDoor(param.isLimitDoor);
    entity->setHasHpStrip(param.hasHpStrip);
    if (entity->getCollisionResis() >= 1) entity->setIsCanbeThrough(false);
    prepareEntrance(*entity, param);
    if (!param.AIDataId.empty()) entity->excuteNpcAI(param.AIDataId);
    if (!param.scriptName.empty()) entity->initLuaScript(param.scriptName);
    return entity;
}

void NpcSpawner::createANpcForTest(float x, float y, const std::string& name, const Entrance& entrance) {
    AddEntityParam param = testParam("SWORD_Brigand", x, name, entrance);
    param.posY = y;
    param.level = 1;
    param.AIDataId = "NormalAI";
    EntityEnterWorldParam& enter = param.enterParam;
    enter.startScaleX = enter.startScaleY = 0.5f;
    if (entrance.appearType == kAppearFromBelow) enter.startPosX = x - 100;
    if (entrance.appearType == kAppearFadeIn) enter.startPosX = x + 100;
    if (entrance.appearType == kAppearFromSky) {
        enter.fallDownVelocityY = 300;
        enter.fallDownGravityRate = 0.4f;
        enter.fallDownIngActName = "Jump_Down";
    }
    addToWorld(param);
}

void NpcSpawner::createARiderNpcForTest(float x, const std::string& name, const Entrance& entrance) {
    if (EntityObject* rider = addToWorld(smallAndScripted(testParam("NPC_1", x, name, entrance))))
        rider->setAllGlobalZOrder(0);
}

void NpcSpawner::createANpcForTestLimit(float x, const std::string& name, const Entrance& entrance) {
    AddEntityParam param = smallAndScripted(testParam("Master_Keeper", x, name, entrance));
    param.isLimitPos = param.isLimitDoor = true;
    if (EntityObject* keeper = addToWorld(param)) keeper->setAllGlobalZOrder(0);
}

EntityObject* NpcSpawner::addToWorld(const AddEntityParam& param) {
    EntityObject* entity = addEntityByParam(param);
    if (entity) m_frame.getWorld()->addNpc(entity, 0);
    return entity;
}

}  // namespace Orvanta
