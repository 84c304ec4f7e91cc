#pragma once

namespace Orvanta {

// What the player has picked up in the present battle.
int droppedEnergy();

}  // namespace Orvanta
