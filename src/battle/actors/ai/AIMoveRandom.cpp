/*
 * Walks an entity one leg at a time, lets it wait and then turns it round. Starting a leg hands
 * the walk to a sub-agent and draws a new waiting time. The sub-agent's MoveFinished marks the
 * arrival, and from then on the ticks add up until the wait is over. On arrival the agent also
 * looks for a target, and what it reports may make the parent replace it.
 */
#include "battle/actors/ai/AIMoveRandom.h"

#include "battle/actors/ai/AITargets.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/BaseWorld.h"
#include "core/base/RandomIndex.h"
#include "player/rules/FightRules.h"

namespace Orvanta {

AIMoveRandom::AIMoveRandom(EntityObject* entity, float range, float minWaitTime, float maxWaitTime,
                           EntityMoveType type, LogicDir dir)
    : IAIAgent(entity, "AIMoveRandom"),
      m_startX(entity->getPositionX()),
      m_range(range),
      m_minWaitTime(minWaitTime),
      m_maxWaitTime(maxWaitTime),
      m_moveType(type),
      m_dir(dir == LogicDir::None ? static_cast<LogicDir>(randomIndex(2)) : dir) {
    // The first leg starts in the body because step() reads the members set above and resets the
    // timer and the arrival flag.
    step();
}

void AIMoveRandom::step() {
    float distance = m_range * (0.5f + randomShare());
    const float x = getEntityObject()->getPositionX();
    const BaseWorld* world = getEntityObject()->getCurWorld();
    const float start = world ? world->nearestTo(x, m_startX) : m_startX;
    const float strayed = std::abs(x + signOf(m_dir) * distance - start);
    if (strayed > m_range) distance = strayed - m_range;
    AIHelper::moveBy(this, distance, m_moveType, m_dir, Bumps::stop);
    m_waitTime = drawBetween(m_minWaitTime, m_maxWaitTime);
    m_timer = 0;
    m_isArrived = false;
}

void AIMoveRandom::onExcute(float dt) {
    // Taken before the sub-agent runs, so that an agent that never had a parent isn't mistaken for
    // one that was just detached.
    const bool wasHeard = getParentAI() != nullptr;
    runSubAI(dt);
    // Its report may have replaced it, and then the entity is another agent's.
    if (!m_isArrived || (wasHeard && !getParentAI()) || (m_timer += dt) <= m_waitTime) return;
    m_dir = oppositeOf(m_dir);
    step();
}

void AIMoveRandom::onCustomMessage(AIMsg message) {
    if (message != AIMsg::MoveFinished) return raiseCustomMsg(message);
    m_isArrived = true;
    setSubAI(nullptr);
    EntityObject* entity = getEntityObject();
    EntityObject* target = getNearestTarget(entity);
    // The report comes last since the parent may detach this agent in answer. A target at or
    // beyond the seek range raises nothing, so the wait runs on and the next leg goes the other
    // way.
    if (!target)
        raiseCustomMsg(AIMsg::MoveFinished);
    else if (std::abs(getTwoLogicObjDistance(entity, target)) < entity->getSeekRange())
        raiseCustomMsg(AIMsg::NeedApproach);
}

}  // namespace Orvanta
