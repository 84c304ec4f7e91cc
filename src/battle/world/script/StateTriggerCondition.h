#pragma once

#include "battle/world/script/TriggerCondition.h"

namespace Orvanta {

// Fires whenever the entity crosses the edge of the area; at first it counts as outside.
class StateTriggerCondition : public TriggerCondition {
public:
    using TriggerCondition::TriggerCondition;

    TriggerEvent test(const Vec2& point) override {
        const bool isInside = isTouchingTrigger(point);
        if (std::exchange(m_isInside, isInside) == isInside) return TriggerEvent::None;
        return isInside ? TriggerEvent::Entered : TriggerEvent::Left;
    }

private:
    bool m_isInside = false;
};

}  // namespace Orvanta
