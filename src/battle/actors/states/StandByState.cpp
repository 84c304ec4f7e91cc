/*
 * Plays the idle action on entering and after each gesture. Unless the entity is dizzy, a held key
 * is then looked at, which may start a run.
 */
#include "battle/actors/states/StandByState.h"

#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

void StandByState::OnEnter() {
    m_entity.runIdleAction(m_type, true);
    if (!m_entity.getIsDizzy()) runByHeldKey();
}

void StandByState::playGesture(const std::string& name) {
    playThen(name, [this] { m_entity.runIdleAction(m_type, true); });
}

}  // namespace Orvanta
