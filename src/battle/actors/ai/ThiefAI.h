#pragma once

#include "battle/actors/ai/ProfileAI.h"

namespace Orvanta {

// Runs away when the player comes close, the sooner and farther the weaker the player is.
class ThiefAI : public ProfileAI {
public:
    // 0 for a player who is as strong as the stage suggests, else negative.
    static float weakFactorOf(int power, int suggestedPower);

    ThiefAI(EntityObject* entity, const AIDataInfo& aiData);

    void onExcute(float dt) override;
    void onHPChange(int oldHp, int newHp) override { doHpChangeAIAction(oldHp, newHp); }
    void onCustomMessage(AIMsg) override { setSubAI(nullptr); }

private:
    void drawRespondTime();
    void runAway();
    LogicDir chooseEscape(float distance) const;

    float m_weakFactor;
    float m_respondTime = 0;
    float m_timer = 0;
};

}  // namespace Orvanta
