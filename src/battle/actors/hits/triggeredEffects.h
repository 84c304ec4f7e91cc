#pragma once

namespace Orvanta {

class EntityObject;

// The buffs and debuffs that the equipment and the soul of one of the player's characters set off.

void checkBuffOnEnter(EntityObject& wearer);
// Buffs go to the wearer, debuffs to the target.
void checkBuffOnHit(EntityObject& wearer, EntityObject& target, int damage);
void checkBuffBeHit(EntityObject& wearer);

}  // namespace Orvanta
