#include "battle/world/scene/NpcSpawner.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/EntranceTypes.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"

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

}  // namespace

EntityObject* NpcSpawner::addEntityByParam(AddEntityParam param) {
    if (!m_frame.getWorld()) return nullptr;
    if (param.level == -1) param.level = m_frame.getPlayer() ? m_frame.getPlayer()->getCurLev() : 1;
    EntityObject* entity = m_frame.getWorld()->createEntityByParam(param);
    if (!entity) return nullptr;
    entity->setCurFrame(&m_frame);
    if (param.enterParam.appearType == kAppearHeld) entity->setVisible(false);
    // A drama also turns who can't turn by themselves.
    entity->setInitFaceDir(static_cast<LogicDir>(param.faceDir));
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
