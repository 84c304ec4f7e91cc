#pragma once

#include "battle/actors/ai/AIHelper.h"

namespace Orvanta {

// Moves by a distance.
class AtomDirectMoveAI : public IAIAgent {
public:
    AtomDirectMoveAI(EntityObject* entity, float distance, EntityMoveType type, LogicDir dir, Bumps bumps);
    void onExcute(float dt) override;

private:
    Bumps m_bumps;
};

}  // namespace Orvanta
