#pragma once

#include <string>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// What several functions do with a player's record.

void add(Value& number, int change);
// Refuses with the code when there is too little.
void pay(Value& number, int price, const char* code);
// Sets the flag; refuses when it is set already.
void claimOnce(Value& isClaimed);
// Replaces or adds entries.
void merge(Value& map, const Value& entries);
void eraseMember(Value& map, const std::string& key);

// What the game says that the player has gained or used: money, counts and new entities.
void takeGains(Value& player, const Value& report);
// How far missions, tutorials and counters are.
void takeProgress(Value& player, const Value& report);

// Who fights, of those that the request names.
void takeLineup(Value& player, Value request);

// Items and counts of "Copper_Coin:100,Ore_1@2" or of rewards of the table.
std::vector<std::pair<std::string, int>> readRewards(const std::string& rewards);
// Adds them to the record, and tells the game.
void grant(ServerCall& call, const std::string& rewards);

// Energy comes back with time. Returns the seconds until the next point.
int refreshEnergy(Value& player);
// A new level makes everyone stronger, of which the game is told.
void addTeamExp(ServerCall& call, int experience);

// Refuses when there is none.
Value& findCharacter(ServerCall& call, const std::string& characterId);
// "atk", "def", "hp" and "skill" of a character that the player has: the sum of every `PropertySource`.
Value getProperties(Value& player, const std::string& characterId);
// The new attributes of a character, for the game to show.
void tellProperties(ServerCall& call, const std::string& characterId);

}  // namespace Orvanta
