#include "battle/actors/ai/atoms/AtomAttackAI.h"

#include "battle/actors/entity/EntityObject.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "core/base/FindRecord.h"
#include "player/rules/FightRules.h"

namespace Orvanta {

AtomAttackAI::AtomAttackAI(EntityObject* entity, EntityObject* target, const std::string& skillId)
    : IAIAgent(entity, "AtomAttackAI"), m_skill(findSkill(skillId)) {
    if (skillId.empty()) return;
    m_isJustStarted = target != nullptr;
    if (const float gap = target ? getTwoLogicObjDistance(entity, target) : 0; gap != 0)
        entity->setFaceDir(dirOf(-gap));
    entity->tryAttackBehavior(skillId, target);
}

void AtomAttackAI::onExcute(float dt) {
    if (std::exchange(m_isJustStarted, false)) return;
    EntityObject& entity = *getEntityObject();
    const bool isAtEnd = entity.isInAttackSegEndState() || entity.isInAttackPreEndState();
    if (m_skill && m_skill->autoCombo) {
        const bool isOver = isAtEnd || !entity.isInAttackState();
        if (isOver) entity.updateInAniArmaturePos(true);
        if (isOver || m_skill->isCanMove) raiseCustomMsg(AIMsg::AttackFinished);
    } else if (!entity.isInAttackState()) {
        raiseCustomMsg(AIMsg::AttackFinished);
    } else if (isAtEnd && (m_timer += dt) > getAllowance()) {
        m_timer = 0;
        raiseCustomMsg(AIMsg::AttackFinished);
        entity.breakCurSkillObj(false);
    }
}

float AtomAttackAI::getAllowance() const {
    const int index = std::max(getEntityObject()->getCurSkillIdx() - 1, 0);
    const SkillObjInfo* part = m_skill ? findRecordAt(m_skill->skillObjs, index) : nullptr;
    return part ? part->segBeforeDelay / 2 : 0;
}

}  // namespace Orvanta
