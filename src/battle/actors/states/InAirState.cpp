/*
 * Starts each kind of flight by choosing its movement and the motion that carries the body. The
 * same object may be entered again with another type, so flags from the earlier part of the flight
 * are still set then.
 */
#include "battle/actors/states/InAirState.h"

#include "battle/actors/entity/EntityDust.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"

namespace Orvanta {

void InAirState::OnEnter() {
    switch (m_type) {
        case EntityInAirType::Jump:
            m_entity.dust().startOnFeetEffect();
            playThen(acts().jumpStart, [this] { takeOff(); });
            break;
        case EntityInAirType::KnockedUp:
            setIsInBreaking(true);
            m_entity.updateInAniArmaturePos(true);
            render().playAct(acts().breakFloatStart);
            // A flight entered again may still be falling, and must not sink and rise at once.
            setShouldUpdateFloatingPhysical(false);
            setShouldUpdateFloatUpPhysical(true);
            break;
        case EntityInAirType::Falling:
            setShouldUpdateFloatingPhysical(true);
            render().playAct(acts().jumpDown);
            break;
        case EntityInAirType::FallingKnockedUp:
            // No movement is started, so the body keeps the one it has.
            setShouldUpdateFloatingPhysical(true);
            break;
    }
}

void InAirState::takeOff() {
    playSoundAt(m_entity, "jump");
    render().playAct(acts().jumpUp);
    // The rise begins only here, after the start movement; until then a jumper stays on the
    // ground.
    setShouldUpdateFloatUpPhysical(true);
}

}  // namespace Orvanta
