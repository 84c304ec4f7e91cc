/*
 * Turns ticks and sub-agent reports into calls of the four hooks that a subclass fills in. A tick
 * reaches decide() only if no sub-agent took it, and finished attacks and finished fights are
 * treated alike.
 */
#include "battle/actors/ai/CharacterAI.h"

#include "battle/actors/ai/AICharFight.h"
#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

void CharacterAI::onExcute(float dt) {
    if (!runSubAI(dt)) decide();
}

void CharacterAI::onCustomMessage(AIMsg message) {
    switch (message) {
        case AIMsg::MoveFinished:
            return onMoveFinished();
        case AIMsg::AttackFinished:
        case AIMsg::FightFinished:
            return onFightFinished();
        case AIMsg::NeedApproach:
            return onNeedApproach();
        case AIMsg::SubAborted:
        case AIMsg::WaitFinished:
        case AIMsg::TargetLost:
            // Dropping the sub-agent is enough, since the next tick then finds none and calls
            // decide().
            return setSubAI(nullptr);
    }
}

void CharacterAI::startFight() {
    setSubAI(std::make_unique<AICharFight>(getEntityObject()));
}

bool CharacterAI::hasFullSp() const {
    return getEntityObject()->getCurSp() >= 100;
}

bool CharacterAI::feelsLikeBurst() {
    return Random::unit() > 0.5;
}

void CharacterAI::castBurstSkill() {
    getEntityObject()->castSpBurstSkill();
}

}  // namespace Orvanta
