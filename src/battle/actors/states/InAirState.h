#pragma once

#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

enum class EntityInAirType { Jump = 0, KnockedUp = 1, Falling = 3, FallingKnockedUp = 4 };

// From the take-off or the blow until the landing. At the peak, and at each new blow, it is entered again.
class InAirState final : public EntityObjectState {
public:
    InAirState(EntityObject& entity, EntityInAirType type)
        : EntityObjectState(entity,
                            {.grants = kAttack | kFloatUp | kBeBreak, .keeps = kRises | kFalls | kBroken}),
          m_type(type) {}

    void setType(EntityInAirType type) { m_type = type; }
    void OnEnter() override;
    bool canDashBehavior() const override { return m_type == EntityInAirType::Jump; }

private:
    void takeOff();

    EntityInAirType m_type;
};

}  // namespace Orvanta
