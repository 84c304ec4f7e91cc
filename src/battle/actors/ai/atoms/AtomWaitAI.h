#pragma once

#include "battle/actors/ai/AIHelper.h"

namespace Orvanta {

// Waits; an enemy keeps facing the player meanwhile.
class AtomWaitAI : public IAIAgent {
public:
    AtomWaitAI(EntityObject* entity, float seconds, WaitPose pose);
    void onExcute(float dt) override;

private:
    float m_timer = 0;
    float m_waitTime;
};

}  // namespace Orvanta
