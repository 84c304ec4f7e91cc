#pragma once

#include <set>
#include <string>

#include "features/equipment/growth/GrowthFormulas.h"
#include "testing/server/PropertySource.h"
#include "testing/server/ServerCall.h"

namespace Orvanta {

// What the stand-in knows of pieces of equipment and of the manuals.

// With the server's parameters.
const GrowthFormulas& serverGrowthFormulas();
// By level: "add" and "cost".
const Value& getStrengtheningTable();
int getRarityOfPiece(const Value& piece);
// Of materials, those that the forge takes.
std::set<std::string> listForgeKinds();
bool isWorn(const Value& player, const Value& pieceId);
// What the sets that the character wears add to these properties.
PropertySource::Adds getSetBonus(const Value& player, const Value& character,
                                 const PropertySource::Adds& properties);
// Its level and values, after its strengthening or refining has changed.
void refreshPiece(Value& piece);
// From a row of the tables of equipment. It is nobody's yet and has no id.
Value makePiece(const Value& kind);

// Refuses when there is too little. What is used up leaves the stock.
void takeMaterial(Value& stock, const std::string& id, int count);

// As a new player has them.
Value makeManuals();
// Sets what follows from the levels, stages and slots: bonuses, costs, materials and totals.
void refreshManuals(Value& manuals);

}  // namespace Orvanta
