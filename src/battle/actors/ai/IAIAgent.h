#pragma once

#include <memory>

namespace Orvanta {

class EntityObject;
struct AIDataInfo;

// What a sub-agent reports to the agent that runs it.
enum class AIMsg {
    MoveFinished = 0,
    SubAborted = 1,
    AttackFinished = 2,
    NeedApproach = 4,
    WaitFinished = 5,
    FightFinished = 6,
    TargetLost = 7,
};

// Decides what an entity does. An agent can hand the next action to a sub-agent, which reports its end.
class IAIAgent {
public:
    IAIAgent(EntityObject* entity, const char* typeName) : m_entityObject(entity), m_typeName(typeName) {}
    virtual ~IAIAgent() = default;
    IAIAgent(const IAIAgent&) = delete;
    IAIAgent& operator=(const IAIAgent&) = delete;

    virtual void onExcute(float dt) = 0;
    virtual void onHPChange(int /*oldHp*/, int /*newHp*/) {}
    virtual void onCustomMessage(AIMsg) {}
    // In place of `onExcute`, while the entity is broken or lies on the ground.
    void noteInterrupted();

    EntityObject* getEntityObject() const { return m_entityObject; }
    const char* getTypeName() const { return m_typeName; }
    IAIAgent* getParentAI() const { return m_parentAI; }
    void setParentAI(IAIAgent* parent) { m_parentAI = parent; }
    IAIAgent* getSubAI() const { return m_subAI.get(); }
    // The former one may be in the middle of its report: it lives until the next turn, unheard.
    void setSubAI(std::unique_ptr<IAIAgent> agent);
    // Gives it to the caller, unheard from now on.
    std::unique_ptr<IAIAgent> setSubAIToNull();
    void raiseCustomMsg(AIMsg message);

    void trigger();
    void sleep();

protected:
    // False when there is none.
    bool runSubAI(float dt);
    virtual void onInterrupted() {}

private:
    EntityObject* m_entityObject;
    const char* m_typeName;
    IAIAgent* m_parentAI = nullptr;
    std::unique_ptr<IAIAgent> m_subAI;
    bool m_isSleeping = true;
};

// The top agent that the profile's type names.
std::unique_ptr<IAIAgent> createAIAgent(EntityObject* entity, const AIDataInfo* aiData);

}  // namespace Orvanta
