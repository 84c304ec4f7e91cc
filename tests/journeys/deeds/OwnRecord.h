#pragma once

#include <map>
#include <string>

namespace Orvanta {

// What the game believes that its player has, as "characters.1.level" and "60".
std::map<std::string, std::string> readOwnRecord();

}  // namespace Orvanta
