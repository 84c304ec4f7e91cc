#include "battle/actors/creation/EntitySetup.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/StageInfo.h"
#include "config/tables/ParameterTables.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "modes/pve/duel/DuelLadder.h"
#include "record/GameRecord.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/TowerParam.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

constexpr int kPlayersLevel = -1;
constexpr int kNotYetSet = -1;

void applyIdentity(EntityObject& entity, const BaseEntityInfo& info) {
    const EntityBaseVisualInfo& visual = info.visual;
    entity.setEntId(info.Id);
    entity.setTitle(visual.Title);
    entity.setNickName(visual.Nickname);
    entity.setIntro(visual.Intro);
    entity.setDesc(visual.Desc);
    entity.setHeadIconFile(visual.HeadIcon);
    entity.setPerHpOne(visual.perHpOne);
}

void applyBody(EntityObject& entity, const BaseEntityInfo& info) {
    const EntityBaseVisualInfo& visual = info.visual;
    entity.setScale(visual.ScaleX, visual.ScaleY);
    entity.setActionInfo(visual.actions);
    EntArmature* speaker = entity.getRiderRender() ? entity.getRiderRender() : entity.getMainRender();
    speaker->setMouseTalkParam(visual.mouthTalks, visual.mouthBoneName);
    entity.getMainRender()->setMainBones(visual.mainBones);
    entity.setCollisionWidth(info.width);
    entity.setCollisionHeight(info.height);
    entity.setCollisionDx(info.dx);
    entity.setCollisionDy(info.dy);
    entity.setShadowOriScale();
    entity.setFlyHeight(visual.flyHeight);
}

void applyResistances(EntityObject& entity, const BaseEntityInfo& info) {
    entity.setBreakResistVal(info.breakResistVal);
    entity.setBreakFloatResistVal(info.breakFloatResistVal);
    entity.setBreakBackResistVal(info.breakBackResistVal);
    entity.setBreakDownResistVal(info.breakDownResistVal);
    entity.setPalsyResistVal(info.palsyResistVal);
    entity.setInFireResistVal(info.inFireResistVal);
    entity.setFreezeResistVal(info.freezeResistVal);
    entity.setPoisonResistVal(info.poisonResistVal);
}

int levelInStage(int level) {
    if (level == kPlayersLevel) return GameRecord::getUserLevel();
    const StageGlobalInfoManager* session = findStageSession();
    if (!session) return level;
    if (const StageInfo* stage = session->getStageInfo())
        level = static_cast<int>(static_cast<float>(level) * stage->simpleInfo.enemyLevelFixFactor);
    if (!currentMode().hasFloors) return level;

    const TowerParam* run = GameRecord::getInstance()->getCurTowerParam();
    const double floor = run ? run->curFloorIdx : 0;
    const double factor =
        std::ceil(getFormulaParam("towerLevel_a", 1) * floor * session->getTowerEndlessLogicLevel());
    return clampedProduct(level, Value(factor).asInt());
}

PveDuelBossData* findDuelBoss(const std::string& npcId) {
    if (!currentMode().keepsWounds) return nullptr;
    PveDuelStageData* stage = GameRecord::getInstance()->getCurLevPveDuelStageData();
    if (!stage) return nullptr;
    const auto boss = std::ranges::find(stage->bossDataList, npcId, &PveDuelBossData::infoId);
    return boss == stage->bossDataList.end() ? nullptr : &*boss;
}

// A boss who has been met before keeps his level and his wounds.
void applyDuelBoss(EntityObject& entity, PveDuelBossData& boss) {
    const bool isKnown = boss.BossLevel != kNotYetSet;
    if (!isKnown) boss.setLevel(estimateDuelBossLevel());
    const auto grown = [&](int base, int step) {
        return static_cast<float>(base + (std::int64_t{boss.BossLevel} - 1) * step);
    };
    entity.setCurLev(boss.BossLevel);
    EntitySetup::applyStats(entity, EntityProperty::Origin,
                            {grown(boss.atk, boss.addAtk), grown(boss.def, boss.addDef),
                             grown(boss.hp, boss.addHp), grown(boss.skill, boss.addSkill)});
    if (isKnown && boss.bossLeftHp != kNotYetSet) entity.setCurHp(static_cast<float>(boss.bossLeftHp));
}

}  // namespace

void EntitySetup::applyRecord(EntityObject& entity, const BaseEntityInfo& info, const std::string& nodeName) {
    entity.setName(nodeName);
    applyIdentity(entity, info);
    applyBody(entity, info);
    applyResistances(entity, info);
    entity.setSpeedPropertyByType(EntityProperty::Origin, static_cast<float>(info.MoveSpeed));
    entity.setJumpHeight(static_cast<float>(info.JumpHeight));
    entity.setSeekRange(static_cast<float>(info.SeekRange));
    entity.setCurAtkSpd(info.AttackSpeed);
    entity.setBeHitSpDrops(info.BeHitGenEp);
    entity.setOnDieSpDrops(info.OnDieGenEp);
    entity.setSkillNameList(info.SkillList, nullptr);
}

EntityGrowth::Stats EntitySetup::statsOf(const BaseEntityInfo& info, int steps) {
    const auto grown = [steps](int base, int step) {
        return static_cast<float>(base + std::int64_t{steps} * step);
    };
    return {grown(info.Attack, info.AttackAdd), grown(info.Defence, info.DefenceAdd),
            grown(info.Hp, info.HpAdd), grown(info.Skill, info.SkillAdd)};
}

void EntitySetup::applyStats(EntityObject& entity, EntityProperty::Part part,
                             const EntityGrowth::Stats& stats) {
    entity.setAttackPropertyByType(part, stats.attack);
    entity.setDefencePropertyByType(part, stats.defence);
    entity.setHpPropertyByType(part, stats.hp);
    entity.setSkillPropertyByType(part, stats.skill);
    entity.setCurHp(entity.getHpProperty().getProperty());
}

void EntitySetup::applyNpcLevel(EntityObject& entity, const NPCEntInfo& info, int level) {
    if (PveDuelBossData* boss = findDuelBoss(info.Id)) return applyDuelBoss(entity, *boss);
    entity.setCurLev(std::max(levelInStage(level), 1));
    applyStats(entity, EntityProperty::Origin, statsOf(info, entity.getCurLev() - 1));
}

}  // namespace Orvanta
