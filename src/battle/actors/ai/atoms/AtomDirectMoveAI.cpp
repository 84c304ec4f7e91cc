#include "battle/actors/ai/atoms/AtomDirectMoveAI.h"

#include "battle/actors/entity/EntityObject.h"
#include "config/records/SkillRecords.h"

namespace Orvanta {

AtomDirectMoveAI::AtomDirectMoveAI(EntityObject* entity, float distance, EntityMoveType type, LogicDir dir,
                                   Bumps bumps)
    : IAIAgent(entity, "AtomDirectMoveAI"), m_bumps(bumps) {
    entity->tryMoveWithDistanceBehavior(distance, type, dir, dir);
}

void AtomDirectMoveAI::onExcute(float) {
    const EntityObject& entity = *getEntityObject();
    const SkillCompositeInfo* skill = entity.getCurSkillCompositeInfo();
    if (!entity.isInMoveState() && skill && skill->isCanMove) return raiseCustomMsg(AIMsg::AttackFinished);
    if (m_bumps == Bumps::stop && entity.isInCollision()) raiseCustomMsg(AIMsg::MoveFinished);
    if (!entity.isInMoveState()) raiseCustomMsg(AIMsg::MoveFinished);
}

}  // namespace Orvanta
