#include "battle/actors/ai/AICharFight.h"

#include "battle/actors/ai/AIHelper.h"
#include "battle/actors/ai/AISkillChoice.h"
#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/BaseWorld.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "player/rules/FightRules.h"

namespace Orvanta {

void AICharFight::onExcute(float dt) {
    if (runSubAI(dt)) return;
    EntityObject* entity = getEntityObject();
    EntityObject* target = getNearestTarget(entity);
    if (!isWorthFighting(target)) return raiseCustomMsg(AIMsg::FightFinished);
    const float distance = std::abs(getTwoLogicObjDistance(entity, target));
    if (distance > getReach()) return raiseCustomMsg(AIMsg::TargetLost);
    if (!chooseSkill()) return;

    const SkillCompositeInfo* skill = findSkill(entity->getCurChooseSkillId());
    // Who walks up to a target often stops exactly at the end of a skill's range.
    if (skill && distance <= skill->attackRange) {
        AIHelper::AttackTarget(this, target, entity->getCurChooseSkillId());
    } else if (skill) {
        raiseCustomMsg(AIMsg::NeedApproach);
        entity->setCurChooseSkillId({});
    }
}

bool AICharFight::chooseSkill() {
    EntityObject* entity = getEntityObject();
    if (entity->getCurChooseSkillId().empty()) {
        entity->setCurChooseSkillId(ChooseCharSkill(entity, entity->getSkillNameList()));
        if (entity->getCurChooseSkillId().empty()) raiseCustomMsg(AIMsg::FightFinished);
    } else if (!keepsChosenSkill()) {
        entity->setCurChooseSkillId({});
    }
    return !entity->getCurChooseSkillId().empty();
}

float AICharFight::getReach() const {
    const BaseWorld& world = *getEntityObject()->getCurWorld();
    return world.getIsMapLimitState() ? (world.getMaxLimitLogicPos() - world.getMinLimitLogicPos()) / 2
                                      : static_cast<float>(world.getWorldLengtha());
}

bool AICharFight::keepsChosenSkill() const {
    const SkillCompositeInfo* skill = findSkill(getEntityObject()->getCurChooseSkillId());
    return skill && !skill->autoCombo;
}

void AICharFight::onCustomMessage(AIMsg message) {
    if (message == AIMsg::MoveFinished || message == AIMsg::SubAborted) return setSubAI(nullptr);
    const SkillCompositeInfo* skill = getEntityObject()->getCurSkillCompositeInfo();
    if (message != AIMsg::AttackFinished || !skill || skill->autoCombo || !goesOnWithCombo())
        return raiseCustomMsg(message);
    setSubAI(nullptr);
    getEntityObject()->setCurChooseSkillId({});
}

}  // namespace Orvanta
