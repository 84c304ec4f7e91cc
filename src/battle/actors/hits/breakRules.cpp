#include "battle/actors/hits/breakRules.h"

#include "battle/actors/entity/EntityBody.h"
#include "battle/actors/entity/EntityEntrance.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/hits/SuperArmor.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/actors/states/BeBreakState.h"
#include "battle/actors/states/DeadState.h"
#include "battle/actors/states/EntityBehaviors.h"
#include "battle/actors/states/OnGroundState.h"
#include "config/ConfigDataManager.h"
#include "core/base/Logging.h"

namespace Orvanta {
namespace {

using enum HitEffectType;

bool isTooHeavy(const EntityObject& entity) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const BaseEntityInfo* info = tables.getNPCEntInfoById(entity.getEntId());
    if (!info) info = tables.getCharacterEntInfoById(entity.getEntId());
    return info && info->EntityType == "no_float_up";
}

bool isArmored(const EntityObject& victim, const Blow& blow) {
    return !blow.isIgnoreResist && victim.getMapAiParam().haveBati && victim.getIsInBati();
}

// Only a burst gets through super armour, and throws up.
HitEffectType throughArmor(const EntityObject& victim, const Blow& blow, HitEffectType type) {
    if (!isArmored(victim, blow)) return type;
    return isInBurstMode(victim) ? KnockFly : None;
}

HitEffectType fitToBody(const EntityObject& victim, const Blow& blow, HitEffectType type) {
    type = throughArmor(victim, blow, type);
    const bool isLying = victim.getIsLayOnGround();
    if (type == KnockFly && isTooHeavy(victim)) return isLying ? None : KnockBack;
    return isLying && !isArmored(victim, blow) ? KnockFly : type;
}

void turnToStriker(EntityObject& victim, const EntityObject& striker) {
    const Rect own = victim.getHitBox(), other = striker.getHitBox();
    if (other.getMinX() > own.getMaxX()) victim.setFaceDir(LogicDir::Right);
    if (other.getMaxX() < own.getMinX()) victim.setFaceDir(LogicDir::Left);
}

bool hasActsFor(const EntityObject& victim, HitEffectType type) {
    const EntArmature& render = *victim.getMainRender();
    const EntityActionInfo& acts = victim.getActionInfo();
    if (type == KnockFly && !render.hasAct(acts.breakFloatStart)) return false;
    if (type != KnockBack) return render.hasAct(acts.beBreak);
    for (const std::string* name : {&acts.backFrontStart, &acts.backStart}) {
        if (render.hasAct(*name)) continue;
        LogError("tryBeBreakBehavior",
                 ("not find the ent " + victim.getEntId() + " action name " + *name).c_str());
        return false;
    }
    return render.hasAct(acts.beBreak);
}

void breakLiving(EntityObject& victim, const SkillObject& skill, const Blow& blow, HitEffectType type) {
    victim.superArmor().countBreak();
    const EntityObject* striker = skill.getSourceEntityObject();
    if (striker && !victim.getIsPlayer() && victim.getEnterWorldParam().canBeBreak)
        turnToStriker(victim, *striker);

    type = fitToBody(victim, blow, type);
    if (type == None) {
        victim.behaviors().playGesture(victim.getActionInfo().beBreak);
        victim.superArmor().playBatiEff();
    } else if (hasActsFor(victim, type)) {
        victim.breakCurSkillObj(true);
        victim.changeNewState(createState<BeBreakState>(victim, blow, type));
    }
}

void breakCorpse(EntityObject& corpse, const Blow& blow, HitEffectType type) {
    if (auto* dead = corpse.behaviors().getStateAs<DeadState>()) dead->resetInDyingTime();
    if (auto* fallen = corpse.behaviors().getStateAs<OnGroundState>()) fallen->resetLieTime();
    if (throughArmor(corpse, blow, type) == KnockFly && !isTooHeavy(corpse)) blow.throwUp(corpse);
}

}  // namespace

void breakEntity(EntityObject& victim, const SkillObject& skill, HitEffectType type, const Vec2& hitPos) {
    if (!victim.entrance().admitBlow() || !victim.getCurState()) return;
    if (type != None) victim.body().stopMoveSound();
    if (victim.getIsBurstCaster() && isInBurstMode(victim)) return;
    if (victim.getIsFrozen()) type = None;

    const Blow blow(skill, victim, hitPos);
    if (victim.getIsDying() && !victim.isInAir()) {
        if (!victim.getIsPlayer()) breakCorpse(victim, blow, type);
    } else if (victim.getCurState()->canBeBreakBehavior()) {
        breakLiving(victim, skill, blow, type);
    }
}

}  // namespace Orvanta
