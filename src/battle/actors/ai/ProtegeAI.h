#pragma once

#include "battle/actors/ai/ProfileAI.h"

namespace Orvanta {

// Somebody whom the player escorts.
class ProtegeAI : public ProfileAI {
public:
    ProtegeAI(EntityObject* entity, const AIDataInfo& aiData) : ProfileAI(entity, "ProtegeAI", aiData) {}

    void onExcute(float dt) override;
    void onCustomMessage(AIMsg message) override;

private:
    void walkToPlayer(float gap, Bumps bumps);

    bool m_isReady = true;
};

}  // namespace Orvanta
