#pragma once

#include <string>
#include "battle/actors/ai/IAIAgent.h"

namespace Orvanta {

struct SkillCompositeInfo;

// Attacks once, and reports when the attack is over or may be left.
class AtomAttackAI : public IAIAgent {
public:
    // The target may be null.
    AtomAttackAI(EntityObject* entity, EntityObject* target, const std::string& skillId);
    void onExcute(float dt) override;

private:
    // How long a combo lingers at the end of a part.
    float getAllowance() const;

    const SkillCompositeInfo* m_skill;
    bool m_isJustStarted = false;
    float m_timer = 0;
};

}  // namespace Orvanta
