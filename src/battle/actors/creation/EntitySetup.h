#pragma once

#include "battle/actors/entity/EntityGrowth.h"
#include "battle/actors/entity/EntityProperty.h"
#include "config/records/EntityRecords.h"

namespace Orvanta {

// The steps by which a record becomes a fighter.
namespace EntitySetup {

// All that characters and NPCs share, but for stats and dress.
void applyRecord(EntityObject& entity, const BaseEntityInfo& info, const std::string& nodeName);
// The base values and so many steps of growth.
EntityGrowth::Stats statsOf(const BaseEntityInfo& info, int steps);
// Sets or adds to this part of the four main stats; the hit points are then full.
void applyStats(EntityObject& entity, EntityProperty::Part part, const EntityGrowth::Stats& stats);
// Level and stats as the stage and its mode want them.
void applyNpcLevel(EntityObject& entity, const NPCEntInfo& info, int level);

}  // namespace EntitySetup

}  // namespace Orvanta
