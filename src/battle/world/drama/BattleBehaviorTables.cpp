#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaCall.h"
#include "battle/world/drama/WorldDramaCommand.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/script/RelativeMapLimit.h"
#include "config/ConfigDataManager.h"
#include "engine/actions/Actions.h"
#include "engine/armature/ArmatureDataManager.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

using Call = const DramaCall&;

void addEntToWorld(Call c) {
    AddEntityParam param;
    param.id = c.text(0);
    param.name = c.text(1);
    param.posX = c.number(2);
    param.posY = c.world->getLandHeight(param.posX);
    param.scaleX = c.number(3);
    param.scaleY = c.number(4);
    param.faceDir = c.integer(5);
    param.AIDataId = c.text(6);
    param.scriptName = c.text(7);
    param.campType = c.integer(8);
    param.enterParam.activateType = c.integer(9);
    param.enterParam.activatePos = c.number(10);
    param.enterParam.appearType = c.integer(11);
    if (EntityObject* entity = c.frame->addEntityByParam(param)) c.world->addNpc(entity, 0);
}

void changeCurChooseAidRole(Call c) {
    DramaCommand::showWaitUI();
    GameRecord::getInstance()->changeCurChooseAidRole(c.text(0));
    if (c.controls) c.controls->changeCurChooseAidRole(c.text(0));
}

void getAReward(Call c) {
    GameRecord::getInstance()->getACacheRewards(c.text(0), 1);
    if (c.text(1).empty()) return;
    ConfigDataManager* config = ConfigDataManager::getInstance();
    const RewardDataInfo& reward = config->getRewardInfoMapByName(c.text(0));
    const ItemDataInfo* item = config->getItemDataByName(reward.ItemId);
    c.frame->showAlertBoard(c.text(1), reward.ItemIcon, item ? item->Rarity : 0, 0);
}

void setCameraScale(Call c) {
    const EntityObject* centre = c.world->getEntityByName(c.text(3));
    c.world->scaleCameraWithNoHeroMove(centre ? centre->getPositionX() : 0, c.number(1), c.number(0),
                                       c.number(2));
}

void addRenderObjToWorld(Call c) {
    if (!c.text(7).empty()) ArmatureDataManager::instance().addFile(c.text(7));
    c.world->addRenderObjToWorld(c.text(0), c.text(1), static_cast<EnvObjectTypes>(c.integer(2)), c.point(3),
                                 c.point(5));
}

void playEnvAct(Call c) {
    if (EnvObject* object = c.world->getEnvObjectByName(c.text(0)))
        object->playAnimation(c.text(1), c.yes(2));
}

void delDropItem(Call c) {
    const Node* road = c.world->getRender()->getLayer(kRoadLayer);
    if (Node* box = road ? road->getChildByName("Juqing_Dropbox") : nullptr)
        box->runAction(actions::sequence({actions::fadeOut(0.3f), actions::removeSelf()}));
}

DramaBehaviorTable flowTable() {
    return {
        DramaBehaviorTable::Need::World,
        {
            {"delayTime", [](Call) {}},
            {"win", [](Call c) { c.frame->win(""); }},
            {"lose", [](Call c) { c.frame->lose("", true, ""); }},
            {"enterMapLimitState",
             [](Call c) { c.world->enterMapLimitState(c.number(0), c.number(1), c.number(2), c.number(3)); }},
            {"exitMapLimitState", [](Call c) { c.world->exitMapLimitState(); }},
            {"enterMapLimitByRelativePos",
             [](Call c) {
                 enterMapLimitByRelativePos(*c.world, c.number(0), c.number(1), c.number(2), c.number(3));
             }},
            {"addEntityByGroupId", [](Call c) { c.world->addEntityByGroupId(c.text(0)); }},
            {"addEntityByGroupIdDelay",
             [](Call c) { c.world->addEntityByGroupIdDelay(c.text(0), c.number(1)); }},
            {"addEntToWorld", addEntToWorld},
            {"setPlayerHp",
             [](Call c) {
                 if (EntityObject* player = c.world->getPlayer()) player->setCurHp(c.number(0));
             }},
            {"setPlayerSp",
             [](Call c) {
                 if (EntityObject* player = c.world->getPlayer()) player->setCurSp(c.number(0));
             }},
            {"setMainPlayerMode", [](Call c) { c.world->setMovieMainPlayerMode(c.text(0)); }},
            {"cancelMainPlayerMode", [](Call c) { c.world->cancelMovieMainPlayerMode(); }},
            {"changeCurChooseAidRole", changeCurChooseAidRole},
            {"getAReward", getAReward},
            {"setIsNeedShowGogogoAr", [](Call c) { c.world->setIsNeedShowGogogoAr(c.yes(0)); }},
        }};
}

DramaBehaviorTable cameraTable() {
    return {DramaBehaviorTable::Need::World,
            {
                {"storeObjPos", [](Call c) { c.world->storeObjPos(c.text(0)); }},
                {"restoreObjPos", [](Call c) { c.world->restoreObjsPos(); }},
                {"setObjToScreenPos", [](Call c) { c.world->setObjToScreenPos(c.text(0), c.number(1)); }},
                {"moveCameraToObj",
                 [](Call c) { c.world->moveCameraToObj(c.text(0), c.number(1), c.number(2)); }},
                {"setCameraScale", setCameraScale},
                {"resumeCameraScale", [](Call c) { c.world->scaleResume(c.number(0)); }},
                {"setCameraTraceName", [](Call c) { c.world->setCurCameraTraceName(c.text(0)); }},
                {"setCameraToEntByName", [](Call c) { c.world->setCameraToEntByName(c.text(0)); }},
                {"enterSlowMotionState",
                 [](Call c) {
                     c.world->enterSlowMotionState(c.number(0), c.number(1), c.number(2), c.number(3),
                                                   c.number(4), c.number(5));
                 }},
                {"shakeScreen",
                 [](Call c) { c.world->shakeScreen(c.number(0), c.number(1), c.number(2), c.number(3)); }},
            }};
}

DramaBehaviorTable sceneryTable() {
    return {DramaBehaviorTable::Need::World,
            {
                {"setWeather", [](Call c) { c.world->changeWeatherById(c.text(0)); }},
                {"addRenderObjToWorld", addRenderObjToWorld},
                {"removeRenderObjFromWorld", [](Call c) { c.world->removeRenderObjFromWorld(c.text(0)); }},
                {"playEnvAct", playEnvAct},
                {"animObjPlayAnim", [](Call c) { c.world->animObjPlayAnim(c.text(0), c.text(1)); }},
                {"animObjPauseAnim", [](Call c) { c.world->animObjPauseAnim(c.text(0)); }},
                {"addWorldEffect", [](Call c) { c.world->addWorldEffect(c.text(0), c.integer(1)); }},
                {"removeWorldEffect", [](Call c) { c.world->removeWorldEffect(c.text(0)); }},
                {"delDropItem", delDropItem},
            }};
}

}  // namespace

const DramaBehaviorTables& battleBehaviors() {
    static const DramaBehaviorTables tables{flowTable(), cameraTable(), sceneryTable()};
    return tables;
}

}  // namespace Orvanta
