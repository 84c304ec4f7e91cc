/*
 * Sets the reach of the fight step to the length of the entity's world, which must exist, and
 * continues a combo in about four draws of five.
 */
#include "battle/actors/ai/AIPvpOppFight.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/BaseWorld.h"

namespace Orvanta {

float AIPvpOppFight::getReach() const {
    return static_cast<float>(getEntityObject()->getCurWorld()->getWorldLengtha());
}

bool AIPvpOppFight::goesOnWithCombo() const {
    constexpr double kDropChance = 0.2;
    return Random::unit() > kDropChance;
}

}  // namespace Orvanta
