#pragma once

#include <string>

namespace Orvanta {

// Tells the publisher that the player has begun, or won a character.
void logTovixRoleCreate();
void logTovixRoleCreate(const std::string& name, int charInstanceId);
// Tells the publisher a team level that it hasn't heard of.
void logTovixRoleLevel();

}  // namespace Orvanta
