#pragma once

#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

// Dies, and lies for a moment in which blows can still throw the corpse up. Then it drops and fades; the
// player's fighter stays.
class DeadState final : public EntityObjectState {
public:
    explicit DeadState(EntityObject& entity)
        : EntityObjectState(entity, {.grants = kStandBy, .keeps = kFalls | kLies}) {}

    void OnEnter() override;
    void OnExecute(float dt) override;
    bool canFloatUpBehavior() const override { return m_isLyingDead; }
    // Each blow begins the pause anew, and shortens it.
    void resetInDyingTime();

private:
    bool m_isLyingDead = false;
    float m_lyingTime = 0;
    float m_lyingShorten = 0;
};

}  // namespace Orvanta
