#pragma once

#include "config/GameTypes.h"
#include "testing/server/ServerCall.h"

namespace Orvanta {

// How the stand-in makes characters, aids and formation entities, and how strong they are.

// By level: what a character has there, and what it pays to go on.
const Value& getRarityLevels();
// For what strengthens everyone.
void tellAllProperties(ServerCall& call);

bool ownsEntity(const Value& player, const std::string& infoId);
// Adds a character with its pieces, aid and formation entity to the record. Answers it as the game reads a
// "role".
Value createCharacter(Value& player, const std::string& infoId);
// The same, or an aid or a formation entity, told as a reward. Nothing for one that the player has.
void grantEntity(ServerCall& call, ItemType type, const std::string& infoId);
// Pieces that nobody wears.
void grantPieces(ServerCall& call, const std::string& infoId, int count);

}  // namespace Orvanta
