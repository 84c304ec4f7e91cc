#pragma once

#include "battle/actors/ai/ProfileAI.h"

namespace Orvanta {

// The agent of most monsters: wanders, chases, fights in bouts, flees and follows.
class CommonFightAI : public ProfileAI {
public:
    CommonFightAI(EntityObject* entity, const AIDataInfo& aiData);

    void onExcute(float dt) override;
    void onHPChange(int oldHp, int newHp) override { doHpChangeAIAction(oldHp, newHp); }
    void onCustomMessage(AIMsg message) override;
    void inFlee() { m_intent = Intent::flee; }
    void inChase() { m_intent = Intent::chase; }

private:
    // Tells what the next finished move was for.
    enum class Intent { none, flee, chase };

    void onMoveFinished();
    void followOrWander();
    bool shouldChase() const;
    void doChaseAndAttack();
    void doOnceAttack();
    bool shouldFlee() const;
    void doFlee();

    float m_wanderRange;
    bool m_isFollower;
    float m_startTimer = 0;
    Intent m_intent = Intent::none;
};

}  // namespace Orvanta
