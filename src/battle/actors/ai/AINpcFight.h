#pragma once

#include "battle/actors/ai/ProfileAI.h"
#include "engine/base/RefPtr.h"

namespace Orvanta {

// One bout of a monster: so many attacks on one target.
class AINpcFight : public ProfileAI {
public:
    // The target may be null.
    AINpcFight(EntityObject* entity, EntityObject* target, int attackTimes, const AIDataInfo& aiData);
    ~AINpcFight() override;

    void onExcute(float dt) override;
    void onCustomMessage(AIMsg message) override;

private:
    void onInterrupted() override { m_interrupted = true; }
    bool isRested() const;
    void windDown();
    // False when nothing is ready.
    bool chooseSkill();
    void preferBoundarySkill();
    void attackOrApproach(float distance);

    RefPtr<EntityObject> m_target;
    int m_maxAttackTimes;
    int m_attackCount = 0;
    std::size_t m_regularSkillIndex = 0;
    // Since the last attack.
    float m_timer = 0;
    bool m_interrupted = false;
};

}  // namespace Orvanta
