/*
 * Links agents into a chain in which each owns at most one sub-agent: ticks, sleep and waking pass
 * down, messages pass up. An agent often reports from inside its own tick, and the parent may
 * replace it in answer, so replacement detaches it at once but destroys it later. The factory at
 * the end picks the top agent by the profile's type.
 */
#include "battle/actors/ai/IAIAgent.h"

#include "battle/actors/ai/AutoFightAI.h"
#include "battle/actors/ai/CommonFightAI.h"
#include "battle/actors/ai/ProtegeAI.h"
#include "battle/actors/ai/PvpOppAI.h"
#include "battle/actors/ai/RaidTeamerAI.h"
#include "battle/actors/ai/RenderEntAI.h"
#include "battle/actors/ai/ThiefAI.h"
#include "engine/director/Scheduler.h"
#include "record/StringDefine.h"

namespace Orvanta {

void IAIAgent::noteInterrupted() {
    if (m_subAI) m_subAI->onInterrupted();
}

void IAIAgent::setSubAI(std::unique_ptr<IAIAgent> agent) {
    // The lambda holds the old agent until the scheduler is done with it, because that agent may
    // still be on the call stack. Destroying it here would leave its method running on a dead
    // object.
    if (m_subAI) Node::scheduler().runOnMainThread([retired = std::shared_ptr(setSubAIToNull())] {});
    m_subAI = std::move(agent);
    if (m_subAI) m_subAI->setParentAI(this);
}

std::unique_ptr<IAIAgent> IAIAgent::setSubAIToNull() {
    // Cuts the link upwards, so that later messages from the old agent go nowhere and it can tell
    // that it was replaced.
    if (m_subAI) m_subAI->setParentAI(nullptr);
    return std::move(m_subAI);
}

void IAIAgent::raiseCustomMsg(AIMsg message) {
    if (m_parentAI) m_parentAI->onCustomMessage(message);
}

void IAIAgent::trigger() {
    // Only a real change of state is passed down; waking an agent that is awake doesn't reach its
    // sub-agent.
    if (std::exchange(m_isSleeping, false) && m_subAI) m_subAI->trigger();
}

void IAIAgent::sleep() {
    if (!std::exchange(m_isSleeping, true) && m_subAI) m_subAI->sleep();
}

bool IAIAgent::runSubAI(float dt) {
    if (!m_subAI) return false;
    m_subAI->onExcute(dt);
    // True even if the sub-agent was dropped during the call: the tick is spent, and the parent
    // acts on the next one.
    return true;
}

std::unique_ptr<IAIAgent> createAIAgent(EntityObject* entity, const AIDataInfo* aiData) {
    const std::string& type = aiData->type;
    if (type == StringDefine::AI_TYPE_THIEF) return std::make_unique<ThiefAI>(entity, *aiData);
    if (type == StringDefine::AI_TYPE_PROTEGE) return std::make_unique<ProtegeAI>(entity, *aiData);
    if (type == StringDefine::AI_TYPE_RENDER) return std::make_unique<RenderEntAI>(entity, *aiData);
    if (type == StringDefine::AI_TYPE_AUTOFIGHT) return std::make_unique<AutoFightAI>(entity, *aiData);
    if (type == StringDefine::AI_TYPE_RAIDTEAMER) return std::make_unique<RaidTeamerAI>(entity, *aiData);
    if (type == StringDefine::AI_TYPE_PVPOPP) return std::make_unique<PvpOppAI>(entity, *aiData);
    // Any type not named above ends here, among them followers and guards, which CommonFightAI
    // tells apart itself. The profile must not be null.
    return std::make_unique<CommonFightAI>(entity, *aiData);
}

}  // namespace Orvanta
