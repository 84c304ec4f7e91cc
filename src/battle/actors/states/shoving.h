#pragma once

namespace Orvanta {

class EntityObject;

// Ordinary monsters attack through whom they meet.
bool checkEntSkillIsCanThrough(const EntityObject& entity);

// At the start of an attack: whoever stands inside the attacker makes room.
void shoveAside(EntityObject& attacker);

// During an attack: the attacker and the first one in its way share their overlap, the smaller yielding less.
void shoveAhead(EntityObject& attacker);

}  // namespace Orvanta
