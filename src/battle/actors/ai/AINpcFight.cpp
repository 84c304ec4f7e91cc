/*
 * Fights one target until the allowed number of attacks is used up, then reports to the parent. A
 * tick goes to the running sub-agent if there is one; otherwise it checks the target, picks a
 * skill, and attacks, asks for an approach or waits. The chosen skill is stored on the entity, so
 * it outlasts the tick and the parent can read it. The timer stands still while a sub-agent runs,
 * so it measures idle time only.
 */
#include "battle/actors/ai/AINpcFight.h"

#include "battle/actors/ai/AISkillChoice.h"
#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "player/rules/FightRules.h"

namespace Orvanta {

AINpcFight::AINpcFight(EntityObject* entity, EntityObject* target, int attackTimes, const AIDataInfo& aiData)
    : ProfileAI(entity, "AINpcFight", aiData), m_target(target), m_maxAttackTimes(attackTimes) {}

AINpcFight::~AINpcFight() = default;

void AINpcFight::onExcute(float dt) {
    if (runSubAI(dt)) return;
    m_timer += dt;
    EntityObject* entity = getEntityObject();
    // The order guards against null: isWorthFighting() rejects a null target before getParent() is
    // called on it.
    if (!isWorthFighting(m_target) || !m_target->getParent() || entity->getIsInBreaking())
        return raiseCustomMsg(AIMsg::FightFinished);
    const float distance = std::abs(getTwoLogicObjDistance(entity, m_target));
    if (distance > entity->getSeekRange() && !entity->getMapAiParam().ignoreSeekRange)
        return raiseCustomMsg(AIMsg::TargetLost);
    if (m_attackCount >= m_maxAttackTimes) return windDown();
    // A skill chosen on an earlier tick is kept until it is used or dropped. If the choice fails,
    // the bout ends early.
    if (entity->getCurChooseSkillId().empty() && !chooseSkill()) return raiseCustomMsg(AIMsg::FightFinished);
    preferBoundarySkill();
    attackOrApproach(distance);
}

bool AINpcFight::isRested() const {
    return m_timer > getEntityObject()->getCurAtkSpd();
}

void AINpcFight::windDown() {
    // The interruption is used up here, and it ends the bout without the rest that otherwise
    // follows the last attack.
    if (std::exchange(m_interrupted, false) || isRested()) return raiseCustomMsg(AIMsg::FightFinished);
    if (m_aiData.randomBehavior.actionTypes.empty()) return;
    // Lets the random action take the place of the rest. With an attack speed of 2 the timer
    // becomes 2, which isn't yet rested; the first idle tick after the action lifts it above 2 and
    // the bout finishes.
    m_timer = getEntityObject()->getCurAtkSpd();
    doRandomCustomAIAction();
}

bool AINpcFight::chooseSkill() {
    EntityObject* entity = getEntityObject();
    const std::vector<std::string>& regular = m_aiData.skillIds;
    // Skills listed in the profile are used strictly in turn: of three, index 2 is followed by 0.
    // One that is still cooling down is not skipped, so nothing is chosen and the index stays.
    if (regular.empty()) {
        entity->setCurChooseSkillId(ChooseSkill(entity, entity->getSkillNameList()));
    } else if (entity->getSkillCDTime(regular[m_regularSkillIndex]) <= 0) {
        entity->setCurChooseSkillId(regular[m_regularSkillIndex]);
        m_regularSkillIndex = (m_regularSkillIndex + 1) % regular.size();
    }
    return !entity->getCurChooseSkillId().empty();
}

void AINpcFight::preferBoundarySkill() {
    EntityObject* entity = getEntityObject();
    const std::vector<std::string>& skills = entity->getMapAiParam().BoundarySkillIds;
    LogicDir edge = LogicDir::None;
    // The check for an empty list must come first, as the draw below needs at least one skill. At
    // an edge the drawn skill overrides the one already chosen.
    if (skills.empty() || !entity->checkIsInBoundary(edge)) return;
    entity->setFaceDir(oppositeOf(edge));
    entity->setCurChooseSkillId(
        skills[static_cast<std::size_t>(Random::between(0, static_cast<int>(skills.size()) - 1))]);
}

void AINpcFight::attackOrApproach(float distance) {
    EntityObject* entity = getEntityObject();
    const SkillCompositeInfo* skill = findSkill(entity->getCurChooseSkillId());
    // An id without a record is cleared, so that the next idle tick chooses again.
    if (!skill) return entity->setCurChooseSkillId({});
    if (distance <= skill->attackRange && (m_attackCount == 0 || isRested())) {
        // The first attack needs no rest and leaves the timer running, so idle time before it
        // counts towards the second. Later attacks start the count afresh.
        if (m_attackCount++ > 0) m_timer = 0;
        AIHelper::AttackTarget(this, m_target, entity->getCurChooseSkillId());
        entity->setCurChooseSkillId({});
    } else if (distance > skill->attackRange && isRested()) {
        // The parent measures its approach by the chosen skill.
        raiseCustomMsg(AIMsg::NeedApproach);
        // Cleared only after the message, because the parent reads the choice while it handles it.
        entity->setCurChooseSkillId({});
    }
}

void AINpcFight::onCustomMessage(AIMsg message) {
    if (message == AIMsg::MoveFinished || message == AIMsg::SubAborted || message == AIMsg::AttackFinished)
        setSubAI(nullptr);
    else
        raiseCustomMsg(message);
}

}  // namespace Orvanta
