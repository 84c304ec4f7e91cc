// The steps of a battle's frame that take away what is dead, broken or opened.
#pragma once

namespace Orvanta {

class GameWorld;

// The player stays, also when dead.
void _updateAndRemoveDieEntity(GameWorld& world);
// A sign that forbids jumping keeps the button grey until it breaks.
void _updateFZObjects(GameWorld& world);
void _updateTreasures(GameWorld& world);

}  // namespace Orvanta
