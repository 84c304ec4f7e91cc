#pragma once

#include "battle/actors/ai/ProfileAI.h"

namespace Orvanta {

// What the agents that play a character share. They decide whenever no sub-agent runs.
class CharacterAI : public ProfileAI {
public:
    using ProfileAI::ProfileAI;

    void onExcute(float dt) final;
    void onCustomMessage(AIMsg message) final;

protected:
    virtual void decide() = 0;
    virtual void onMoveFinished() = 0;
    virtual void onFightFinished() = 0;
    virtual void onNeedApproach() = 0;

    void startFight();
    bool hasFullSp() const;
    // Every other time.
    static bool feelsLikeBurst();
    void castBurstSkill();
};

}  // namespace Orvanta
