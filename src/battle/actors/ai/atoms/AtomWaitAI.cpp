#include "battle/actors/ai/atoms/AtomWaitAI.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/scene/GameFrame.h"
#include "player/rules/FightRules.h"

namespace Orvanta {

AtomWaitAI::AtomWaitAI(EntityObject* entity, float seconds, WaitPose pose)
    : IAIAgent(entity, "AtomWaitAI"), m_waitTime(seconds) {
    if (pose == WaitPose::standBy) entity->tryStandByBehavior(EntityIdleType::Fight);
}

void AtomWaitAI::onExcute(float dt) {
    EntityObject& entity = *getEntityObject();
    const EntityObject* player = GameFrame::currentPlayer();
    // Before the report, or it would turn an entity that its next action has just sent away.
    if (player && !entity.getIsPlayer() &&
        getRalationTypeByCampType(player->getCurCampType(), entity.getCurCampType()) ==
            CampRelation::Hostile) {
        const LogicDir dir =
            entity.getPositionX() < player->getPositionX() ? LogicDir::Right : LogicDir::Left;
        if (dir != entity.getCurFaceDir()) entity.setFaceDir(dir);
    }
    m_timer += dt;
    if (m_timer >= m_waitTime) raiseCustomMsg(AIMsg::WaitFinished);
}

}  // namespace Orvanta
