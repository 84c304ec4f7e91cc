#pragma once

#include "battle/actors/ai/AIHelper.h"

namespace Orvanta {

// Wanders to and fro about the place where it began, until a target comes near.
class AIMoveRandom : public IAIAgent {
public:
    AIMoveRandom(EntityObject* entity, float range, float minWaitTime, float maxWaitTime, EntityMoveType type,
                 LogicDir dir);

    void onExcute(float dt) override;
    void onCustomMessage(AIMsg message) override;

private:
    void step();

    float m_startX;
    float m_range;
    float m_minWaitTime;
    float m_maxWaitTime;
    EntityMoveType m_moveType;
    LogicDir m_dir;
    float m_waitTime = 0;
    float m_timer = 0;
    bool m_isArrived = false;
};

}  // namespace Orvanta
