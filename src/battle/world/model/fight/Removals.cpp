#include "battle/world/model/fight/Removals.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/field/FZObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/FZHint.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "record/types/RaidTeammateData.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

bool isGone(const EntityObject& entity) {
    return !entity.getIsDying() && entity.getIsDie() && entity.getIsDisappearDone();
}

void endContacts(EntityObject& entity) {
    for (LogicObject* other : std::vector(entity.getCurCollisionObjSet()))
        other->removeCollisionObjFromSet(&entity);
}

void remove(GameWorld& world, EntityObject& entity) {
    if (OperateLayer* controls = GameFrame::currentControls(); controls && currentMode().isOnlyWatched)
        controls->updateArenaPvpInfo();
    world.removeEntity(entity);
}

void updateOwn(GameWorld& world, EntityObject& entity) {
    if (entity.getIsDying() || isGone(entity)) endContacts(entity);
    if (!isGone(entity) || &entity == world.getPlayer()) return;
    if (findStageSession())
        if (RaidTeammateData* teammate = findRecord(findStageSession()->getRaidTmDataMap(), entity.getName()))
            teammate->isOut = true;
    remove(world, entity);
}

void killSummons(GameWorld& world, const EntityObject& boss) {
    for (const std::string& name : world.getSummonObjNames(boss.getName())) {
        const EntitySet& enemies = world.getEnemyObjSet();
        const auto summon = std::ranges::find_if(
            enemies, [&](const auto& enemy) { return enemy->getName() == name && !enemy->isDeadOrDying(); });
        if (summon != enemies.end()) (*summon)->tryDieBehavior();
    }
}

void updateEnemy(GameWorld& world, EntityObject& enemy) {
    if (enemy.getIsDying() && enemy.getIsBoss()) killSummons(world, enemy);
    if (enemy.getIsDying() || isGone(enemy)) endContacts(enemy);
    if (!isGone(enemy)) return;
    remove(world, enemy);
    if (!world.checkHasMoreBoss()) AudioManager::getInstance()->stopBossThemeMusic();
}

bool forbidsJumping(const FZObject& sign) {
    const auto* effect = findRecord(ConfigDataManager::getInstance()->m_skillEffectInfoMap, sign.getBuffId());
    return effect && effect->className == "JumpDebuff";
}

void withdraw(GameWorld& world, FZObject& sign) {
    if (sign.getFZHint()) world.getGameFrame()->getTipsContainer()->removeTipsNode(sign.getFZHint());
    world.getTeamEffects().detachSign(sign);
}

template <class Map, class IsDone>
void removeWhere(Map& objects, IsDone isDone) {
    std::erase_if(objects, [&](const auto& entry) {
        if (!isDone(*entry.second)) return false;
        entry.second->removeFromParent();
        return true;
    });
}

}  // namespace

void _updateAndRemoveDieEntity(GameWorld& world) {
    world.forEachSelfObj([&](EntityObject& entity) { updateOwn(world, entity); });
    world.forEachEnemy([&](EntityObject& enemy) { updateEnemy(world, enemy); });
    const bool isBossActive = world.checkHasMoreBoss();
    // His body may stay.
    if (world.getIsInBossFight() && !isBossActive) AudioManager::getInstance()->stopBossThemeMusic();
    world.setIsInBossFight(isBossActive);
}

void _updateFZObjects(GameWorld& world) {
    if (!world.getGameFrame()) return;
    bool hasJumpSign = false, canJump = true;
    for (const auto& [name, sign] : world.getFZObjects()) {
        const bool isBroken = sign->getIsDying() || sign->getIsDie();
        if (isBroken) withdraw(world, *sign);
        if (!forbidsJumping(*sign)) continue;
        hasJumpSign = true;
        canJump = canJump && isBroken;
    }
    if (OperateLayer* controls = world.getGameFrame()->getOperateLayer(); controls && hasJumpSign)
        controls->setJumpBtnEnable(canJump);
    removeWhere(world.getFZObjects(), [](const FZObject& sign) { return sign.getIsDie(); });
}

void _updateTreasures(GameWorld& world) {
    removeWhere(world.getTreasureObjs(), [](const EnvObject& box) { return box.getIsNeedToRemove(); });
}

}  // namespace Orvanta
