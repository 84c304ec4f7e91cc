#pragma once

#include <string>
#include <vector>

namespace Orvanta {

class EntityObject;

// Both answer the empty text for none; a skill that is queued on the entity goes first.
// A monster heals and buffs when its friends need it, and else draws, preferring what fits the distance.
std::string ChooseSkill(EntityObject* entity, const std::vector<std::string>& skillIds);
// A character draws among the skills that it has unlocked.
std::string ChooseCharSkill(EntityObject* entity, const std::vector<std::string>& skillIds);

}  // namespace Orvanta
