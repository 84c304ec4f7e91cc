#pragma once

#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

enum class EntityOnGroundType { Feet = 0, Lying = 1 };

// After a landing: finds its feet, or lies and stands up. Who has no hit points left dies here.
class OnGroundState final : public EntityObjectState {
public:
    OnGroundState(EntityObject& entity, EntityOnGroundType type)
        : EntityObjectState(entity, {.grants = kDie, .keeps = kLies}), m_onGroundType(type) {}

    void OnEnter() override;
    void OnExecute(float dt) override;
    bool canStandbyBehavior() override { return m_canStandby; }
    bool canFloatUpBehavior() const override;
    bool canBeBreakBehavior() const override;

    void standUpFromGround();
    void resetLieTime() { m_lieTime = 0; }

private:
    void lieDown();
    void endLying();
    void beOnFeet();

    EntityOnGroundType m_onGroundType;
    bool m_isLying = false;
    bool m_canStandby = false;
    bool m_canBeBreak = true;
    float m_lieTime = 0;
    float m_checkTime = 0;
};

}  // namespace Orvanta
