#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class BaseObject;

struct RewardDrop {
    std::string rewardId;
    DropItemEffect effect = DropItemEffect::Plain;
    // A won battle waits until it is picked up.
    bool isCounted = false;
};

// Throws a reward out of an object, and grants it when the player picks it up. An unknown one drops nothing.
void dropReward(BaseObject& owner, const RewardDrop& drop);

}  // namespace Orvanta
