// The passes of a battle's frame that find who touches whom. The world has a player.
#pragma once

namespace Orvanta {

class GameWorld;

// Entities of different sides slow and block each other, and signs block the player.
void _updateEntCollision(GameWorld& world);
// Skills hit entities; the player's also hit scenery, signs and treasures.
void _updateSkillCollision(GameWorld& world, float dt);

}  // namespace Orvanta
