/*
 * Entering sets a velocity along one direction and starts the action and the effect; leaving
 * clears the velocity and stops effect and sound. A gesture hands back to the move animation when
 * it ends.
 */
#include "battle/actors/states/MoveState.h"

#include "battle/actors/entity/EntityBody.h"
#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

void MoveState::OnEnter() {
    setShouldUpdateMovePhysical(true);
    // Walking goes at half speed: a move speed of 200 gives 100.
    m_entity.setCurMoveVelocity(m_dir *
                                (m_entity.getMoveSpd() * (m_type == EntityMoveType::Walk ? 0.5f : 1)));
    m_entity.runMoveAction(m_type);
    m_entity.startMoveEffect();
}

void MoveState::playGesture(const std::string& name) {
    playThen(name, [this] { m_entity.body().playMove(m_type); });
}

void MoveState::OnExit() {
    m_entity.setCurMoveVelocity({});
    m_entity.stopMoveEffect();
    m_entity.body().stopMoveSound();
}

}  // namespace Orvanta
