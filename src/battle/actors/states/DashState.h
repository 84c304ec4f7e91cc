#pragma once

#include "battle/actors/states/EntityObjectState.h"

namespace Orvanta {

// Dashes for a distance. It bounces off whom it meets and hurts an enemy, unless it is a "Flash", which
// passes unseen.
class DashState final : public EntityObjectState {
public:
    DashState(EntityObject& entity, float distance)
        : EntityObjectState(entity, {.grants = kStandBy | kDie | kBeBreak, .keeps = kDashes}),
          m_dashDis(distance) {}

    void OnEnter() override;
    void OnExecute(float dt) override;
    bool canMoveBehavior() const override { return m_canMoveAfterDash; }

private:
    void OnExit() override;
    bool isFlash() const;
    void setUnseen(bool isUnseen);
    void gatherSpeed();
    void stopDashing();
    void arrive();
    void bounceOff();
    void ram(EntityObject& other);

    float m_dashDis;
    float m_dashTime = 0;
    bool m_isDashing = true;
    bool m_isUnseen = false;
    bool m_canMoveAfterDash = false;
};

}  // namespace Orvanta
