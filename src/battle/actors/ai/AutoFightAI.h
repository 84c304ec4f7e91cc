#pragma once

#include "battle/actors/ai/CharacterAI.h"

namespace Orvanta {

// The player's automatic fight: fights what it finds, and else walks towards the exit.
class AutoFightAI : public CharacterAI {
public:
    AutoFightAI(EntityObject* entity, const AIDataInfo& aiData)
        : CharacterAI(entity, "AutoFightAI", aiData) {}

private:
    void decide() override;
    void onMoveFinished() override;
    void onFightFinished() override;
    void onNeedApproach() override;
    void advance();
    void walkToExit();
};

}  // namespace Orvanta
