#include "battle/actors/entity/EntityMind.h"

#include "battle/actors/ai/IAIAgent.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "config/ConfigDataManager.h"

namespace Orvanta {

void EntityMind::setAgent(std::unique_ptr<IAIAgent> agent) {
    m_aiAgent = std::move(agent);
    m_entity.setIsAISleep(!m_aiAgent);
    if (!m_aiAgent) m_entity.setAiSleepCount(0);
}

void EntityMind::setAgentById(const std::string& aiDataId) {
    const AIDataInfo* profile = ConfigDataManager::getInstance()->getAIDataInfoByName(aiDataId);
    m_entity.setCurExcuteAIDataId(aiDataId);
    setAgent(profile ? createAIAgent(&m_entity, profile) : nullptr);
}

bool EntityMind::mayThink() const {
    if (m_entity.getIsAISleep() || m_entity.getIsDizzy() || m_entity.getIsFrozen()) return false;
    const DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    if (dramas.isDramaPlaying() && !dramas.m_isEnableAI) return false;
    const GameFrame* frame = GameFrame::s_pCurFrame;
    return !frame || !frame->getIsPreEnd();
}

void EntityMind::updateAgent(float dt) {
    if (!m_aiAgent || !mayThink()) return;
    const std::shared_ptr agent = m_aiAgent;
    if (m_entity.getIsInBreaking() || m_entity.getIsLayOnGround()) return agent->noteInterrupted();
    agent->onExcute(dt);
}

void EntityMind::loadScript(const std::string& path) {
    m_luaBinder.setScriptId(path);
    LuaScriptEngine::getInstance()->loadScript(path);
}

void EntityMind::updateTimers(float dt) {
    m_entTimers.update(dt, [this](const TimerInfo& timer) {
        LuaScriptEngine::getInstance()->onEntTimer(&m_luaBinder, timer.id);
    });
}

void EntityMind::noteHpChange(int oldHp, int newHp) {
    if (hasScript()) LuaScriptEngine::getInstance()->onHpChange(&m_luaBinder, oldHp, newHp);
    if (const std::shared_ptr agent = m_aiAgent) agent->onHPChange(oldHp, newHp);
}

void EntityMind::noteTouch() {
    if (hasScript()) LuaScriptEngine::getInstance()->onBeTouch(&m_luaBinder);
}

void EntityMind::noteDeath() {
    if (hasScript()) LuaScriptEngine::getInstance()->onDie(&m_luaBinder);
}

}  // namespace Orvanta
