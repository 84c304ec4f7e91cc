/*
 * Takes a fighter through its death: one in the air falls first, the player's is marked dead at
 * once, and any other lies on the ground for a pause before it is handed over to disappear.
 */
#include "battle/actors/states/DeadState.h"

#include "battle/actors/entity/EntityDeath.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/tables/ParameterTables.h"

namespace Orvanta {

void DeadState::OnEnter() {
    m_entity.setIsDying(true);
    if (m_entity.isInAir()) return setShouldUpdateFloatingPhysical(true);
    if (m_entity.getIsPlayer()) {
        m_entity.setIsDie(true);
        if (!getIsLayOnGround()) m_entity.playDieAct(nullptr);
    } else if (getIsLayOnGround()) {
        m_isLyingDead = true;
    } else {
        m_entity.playDieAct(whileCurrent([this] { m_isLyingDead = true; }));
    }
}

void DeadState::OnExecute(float dt) {
    constexpr float kPauseSeconds = 1;
    if (!m_isLyingDead) return;
    m_lyingTime += dt;
    const bool goesAtOnce = m_entity.getIsBoss() || m_entity.getIsTrap();
    // The pause is 1 second less what the blows took off: four blows at the default 0.05 leave 0.8
    // seconds. Bosses and traps skip it.
    if (!goesAtOnce && m_lyingTime <= std::max(0.0f, kPauseSeconds - m_lyingShorten)) return;
    // Cleared first, so that the handover happens once.
    m_isLyingDead = false;
    m_entity.death().dropAndDisappear();
}

void DeadState::resetInDyingTime() {
    m_lyingTime = 0;
    m_lyingShorten += getFormulaParam("dyingLapseVal", 0.05f);
}

}  // namespace Orvanta
