#pragma once

#include <map>
#include <string>

namespace Orvanta {

// What the publisher wants to know of the player, at these moments.

void logTovixRoleLogin();
// The player has begun, or won a character.
void logTovixRoleCreate();
void logTovixRoleCreate(const std::string& name, int charInstanceId);
// Tells a team level that the publisher hasn't heard of.
void logTovixRoleLevel();
void logTovixRoleLogout();

// Adds the player's present state to what is told of the moment.
void logTovixSubmitExtraData(std::map<std::string, std::string>& data);
void tovixSubmitExtraData(const std::map<std::string, std::string>& data);

}  // namespace Orvanta
