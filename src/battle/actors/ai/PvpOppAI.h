#pragma once

#include "battle/actors/ai/CharacterAI.h"

namespace Orvanta {

// An arena opponent whom the device plays.
class PvpOppAI : public CharacterAI {
public:
    PvpOppAI(EntityObject* entity, const AIDataInfo& aiData) : CharacterAI(entity, "PvpOppAI", aiData) {}

private:
    void decide() override;
    void onMoveFinished() override;
    void onFightFinished() override;
    void onNeedApproach() override;
};

}  // namespace Orvanta
