#pragma once

#include "battle/world/model/ScriptTimers.h"
#include "battle/world/script/EntityObjectBinder.h"

namespace Orvanta {

class EntityObject;
class IAIAgent;

// What steers a fighter besides the player: its agent, and its script with that one's timers.
class EntityMind {
public:
    explicit EntityMind(EntityObject& entity) : m_entity(entity), m_luaBinder(&entity) {}

    void setAgent(std::unique_ptr<IAIAgent> agent);
    void setAgentById(const std::string& aiDataId);
    IAIAgent* getAgent() const { return m_aiAgent.get(); }
    void updateAgent(float dt);

    void loadScript(const std::string& path);
    EntityObjectBinder& binder() { return m_luaBinder; }
    ScriptTimers& timers() { return m_entTimers; }
    void updateTimers(float dt);

    void noteHpChange(int oldHp, int newHp);
    void noteTouch();
    void noteDeath();

private:
    bool hasScript() const { return !m_luaBinder.getScriptId().empty(); }
    bool mayThink() const;

    EntityObject& m_entity;
    // Shared with its running call, in which it may be replaced.
    std::shared_ptr<IAIAgent> m_aiAgent;
    EntityObjectBinder m_luaBinder;
    ScriptTimers m_entTimers;
};

}  // namespace Orvanta
