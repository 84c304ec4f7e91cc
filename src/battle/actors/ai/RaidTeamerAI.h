#pragma once

#include "battle/actors/ai/CharacterAI.h"

namespace Orvanta {

// A teammate, who keeps near the player and fights what is on the screen.
class RaidTeamerAI : public CharacterAI {
public:
    RaidTeamerAI(EntityObject* entity, const AIDataInfo& aiData)
        : CharacterAI(entity, "RaidTeamerAI", aiData) {}

private:
    void decide() override;
    void onMoveFinished() override;
    void onFightFinished() override;
    void onNeedApproach() override;
};

}  // namespace Orvanta
