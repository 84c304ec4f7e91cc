/*
 * Works through the responds of one skill object's record when it is cast and when it reaches an
 * entity. At a hit, `applyResponds` bundles skill, caster, target, position and direction into a
 * `Hit` and hands each respond, in record order, to the handler for its type. Types without a
 * handler of their own go to `dramatize`, which also serves the cast through `applyCastResponds`.
 * The handlers share no state except the attack values that `damage` writes into the skill. Both
 * entry points dereference the caster without a check, so it must still be set.
 */
#include "battle/actors/skills/responds.h"

#include "battle/actors/effects/SkillEffect.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/motion/XLimits.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/world/model/GameWorld.h"
#include "config/ConfigDataManager.h"
#include "core/base/Chances.h"
#include "core/base/FindRecord.h"
#include "core/base/RandomIndex.h"
#include "engine/actions/Actions.h"
#include "engine/base/StepTimer.h"

namespace Orvanta {
namespace {

struct Hit {
    SkillObject& skill;
    EntityObject& source;
    EntityObject& target;
    Vec2 position;
    Vec2 direction;
};

// Shakes and slow motions, if the respond is one and belongs to this moment.
void dramatize(const Respond& respond, std::string_view moment, EntityObject& source, EntityObject& target) {
    // A shake has its own timing field; every other type is judged by `scaleWhen`. Types that are
    // neither shake nor slow motion may get past the test below, but then match no branch and do
    // nothing.
    const std::string& when = respond.type == "shake" ? respond.shakeWhen : respond.scaleWhen;
    if (when != moment && when != "both") return;
    if (respond.type == "localScaleTime") {
        // At the cast, source and target are the same entity, which then gets the same values
        // twice.
        source.setUpdateTimeScaleWithTime(respond.time, respond.scale);
        target.setUpdateTimeScaleWithTime(respond.time, respond.scale);
    } else if (GameWorld* world = gameWorldOf(source)) {
        if (respond.type == "shake")
            world->shakeScreen(respond.time, respond.amplitudeX, respond.amplitudeY, respond.speed);
        if (respond.type == "scaleTime") world->setAllUpdateTimeScaleWithTime(respond.time, respond.scale);
    }
}

// `onBeHit` is given the skill, not the respond, so the numbers have to be in the skill before the
// call. A second "decreaseHP" in the same record overwrites those of the first.
void damage(const Respond& respond, const Hit& hit) {
    hit.skill.setAttackValue(respond.value);
    hit.skill.setAttackTypeValue(respond.paramType);
    hit.skill.setSkillFixFactor(respond.fixFactor);
    hit.skill.setSkillBalanceFactor(respond.balanceFactor);
    hit.skill.setRealCriticalRatio(respond.criRate);
    hit.skill.setRealCriticalFactor(respond.criFactor);
    hit.target.onBeHit(&hit.skill, HitEffectType::None, hit.position, hit.direction);
}

void breakTarget(const Respond& respond, const Hit& hit) {
    EntityObject& target = hit.target;
    // The order must match the first three probabilities drawn below, because the drawn index
    // picks the entry here. Index 3, the nothing case, lies past the end and so finds no entry.
    const std::array<std::pair<HitEffectType, float>, 3> resistances{
        {{HitEffectType::Break, target.getBreakResistVal()},
         {HitEffectType::KnockBack, target.getBreakBackResistVal()},
         {HitEffectType::KnockFly, target.getBreakFloatResistVal()}}};
    const int choice = ChooseProbability({respond.breakProbability, respond.knockBackProbability,
                                          respond.knockFlyProbability, respond.nothingProbability});
    if (const auto* chosen = findRecordAt(resistances, choice)) {
        // A resistance of 0.3 stops a draw of 0.25 but not one of 0.5. A resisted hit is still
        // reported to the target, with `None` as its type.
        const bool isResisted = !respond.isIgnoreResist && drawUnit() <= chosen->second;
        target.tryBeBreakBehavior(&hit.skill, isResisted ? HitEffectType::None : chosen->first, hit.position);
    } else if (choice < 0 && hit.source.getIsBoss() &&
               target.getActionStatePriorityVal() < respond.actionPriorityVal) {
        // Reached only when the draw gave no index at all; a drawn nothing is index 3 and ends
        // without a break.
        target.tryBeBreakBehavior(&hit.skill, HitEffectType::Break, hit.position);
    }
}

// Ids and probabilities are parallel lists: the index drawn from one picks from the other. No
// pick, or an id that yields no effect, leaves the target as it was.
void buff(const Respond& respond, const Hit& hit) {
    const int* id = findRecordAt(respond.buffIds, ChooseProbability(respond.buffProbs));
    SkillEffect* effect = id ? SkillEffect::createSkillEffectById(*id) : nullptr;
    if (!effect) return;
    effect->setIsFromItem(true);
    hit.target.attachAEffect(effect);
}

// To the far edge of the skill's box.
void push(const Respond& respond, const Hit& hit) {
    EntityObject& target = hit.target;
    const BaseWorld* world = worldOf(target);
    if (!world || target.getMoveSpd() == 0 || !target.getIsSkillThrough()) return;
    if (target.getIsWaitingActivate() || target.isDeadOrDying()) return;

    const Rect area = hit.skill.getHitBox(), body = target.getHitBox();
    // With the caster at 100 facing right, a body from 120 to 160 has its far side at 160 and goes
    // right. One from 40 to 80 has it at 80, behind the caster, and goes left.
    const float farSide = hit.source.getCurFaceDir() == LogicDir::Left ? body.getMinX() : body.getMaxX();
    const bool isToRight = farSide > hit.source.getPositionX();
    // A body whose middle is already beyond the edge would be pulled back, so it stays.
    if (isToRight ? body.getMidX() > area.getMaxX() : body.getMidX() < area.getMinX()) return;

    const float x = XLimits::ofWorld(*world).clamp(isToRight ? area.getMaxX() : area.getMinX());
    const float y = world->getLandHeight(x);
    // Earlier actions are stopped first, so that none competes with the new move and the new one
    // is not stopped with them.
    target.stopAllActions();
    target.runAction(actions::moveTo(respond.time, {x, y}));
    // The ground height and y take the destination's value at once; they do not wait for the move,
    // which lasts `respond.time`.
    target.setCurOnGroundHeight(y);
    target.setPositionY(y);
}

// False when the group is unknown or the caster has its fill.
bool summon(const Respond& respond, const Hit& hit) {
    constexpr std::size_t kMostAtOnce = 10;
    // Makes the names unique.
    static int summonSerial = 0;
    const EntityParams* group =
        findRecord(ConfigDataManager::getInstance()->m_entityParamsMap, respond.summon);
    BaseWorld* world = worldOf(hit.source);
    const std::string& summoner = hit.source.getName();
    if (!group || !world || world->getCurSummonObjSize(summoner) >= respond.maxNum) return false;

    const Rect area = hit.skill.getHitBox();
    for (std::size_t i = 0; i < std::min(group->entities.size(), kMostAtOnce); ++i) {
        const StepTimer timer("summon a npc");
        // A copy, since the name, position and camp are changed below and the configured group
        // must stay as it is.
        AddEntityParam param = group->entities[i];
        param.name = summoner + "_summon_" + param.id + std::to_string(++summonSerial);
        // This also holds for a mirrored box: an origin of 300 and a width of -80 give places from
        // 220 to 300.
        param.posX = area.origin.x + randomShare() * area.size.width;
        param.campType = static_cast<int>(hit.source.getCurCampType());
        world->addSummonEntityParamToCache(summoner, param);
    }
    return true;
}

}  // namespace

void applyResponds(SkillObject& skill, EntityObject& target, const Vec2& hitPos, const Vec2& hitDir) {
    // Holds the caster for the whole loop, because a respond may make it leave the world while
    // `hit` still refers to it.
    const RefPtr source = skill.getSourceEntityObject();
    const Hit hit{skill, *source, target, hitPos, hitDir};
    for (const Respond& respond : skill.getObjInfo().responds) {
        if (respond.type == "decreaseHP")
            damage(respond, hit);
        else if (respond.type == "break")
            breakTarget(respond, hit);
        else if (respond.type == "buff")
            buff(respond, hit);
        else if (respond.type == "involveMove")
            push(respond, hit);
        else if (respond.type != "summon")
            dramatize(respond, "onHit", *source, target);
        else if (!summon(respond, hit))
            return;
    }
}

// The caster stands in for the target, as nothing has been hit yet.
void applyCastResponds(SkillObject& skill) {
    EntityObject& source = *skill.getSourceEntityObject();
    for (const Respond& respond : skill.getObjInfo().responds) dramatize(respond, "onCast", source, source);
}

}  // namespace Orvanta
