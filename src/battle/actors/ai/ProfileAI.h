#pragma once

#include "battle/actors/ai/AIHelper.h"
#include "config/tables/AIDataTable.h"

namespace Orvanta {

// An agent that acts by a profile of the AI table, and can run the actions that profiles script.
class ProfileAI : public IAIAgent {
public:
    ProfileAI(EntityObject* entity, const char* typeName, const AIDataInfo& aiData)
        : IAIAgent(entity, typeName), m_aiData(aiData) {}

    // False for an unknown type, and for one that should talk and lacks its line.
    bool doCustomAIAction(std::string type, std::string param, float waitTime);
    bool doRandomCustomAIAction();
    // Those whose share of the hit points has been passed on the way down.
    void doHpChangeAIAction(int oldHp, int newHp);
    // Keeps near the profile's leader; without one it wanders.
    void doFollowEntity(float wanderRange);

protected:
    EntityMoveType moveType() const { return static_cast<EntityMoveType>(m_aiData.MoveType); }
    // For one of the profile's pauses.
    void wait();
    void wander(float range);
    // Back by a signed distance, such as that from the player.
    void closeGap(float gap, Bumps bumps);
    // Up to a step before it. False without a target.
    bool moveToNearestTarget();

    // The next of the profile's loop; false when it has none.
    bool runLoopAction();
    // Of that which comes next.
    float getLoopInterval() const;

    const AIDataInfo& m_aiData;

private:
    bool doPlainAction(const std::string& type, const std::string& param, float waitTime);
    bool doListedAction(const AIActionList& list, std::size_t index);

    std::size_t m_loopIndex = 0;
};

}  // namespace Orvanta
