#pragma once

#include "battle/actors/effects/SkillEffect.h"
#include "battle/actors/effects/TickClock.h"

namespace Orvanta {

// Heals at once or over time.
class RecoverBuff : public SkillEffect {
public:
    static constexpr const char* TYPE_NAME = "RecoverBuff";

    // Of which a heal by damage dealt takes its share; set before attaching.
    void setCustomBaseHp(float hp) { m_customBaseHp = hp; }

private:
    void _onAttach(EntityObject& entity) override;
    void _update(float dt, EntityObject& entity) override;
    void _addVisualEffect() override;

    TickClock m_clock;
    // Below 0: no healing over time.
    float m_healPerTick = -1;
    float m_customBaseHp = 0;
};

}  // namespace Orvanta
