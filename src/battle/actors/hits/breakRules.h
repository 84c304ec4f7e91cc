#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class EntityObject;
class SkillObject;

// What a breaking hit does to this body: super armour and ice turn it into a flinch, who lies is thrown up,
// who is too heavy for that slides, and a corpse can only be juggled.
void breakEntity(EntityObject& victim, const SkillObject& skill, HitEffectType type, const Vec2& hitPos);

}  // namespace Orvanta
