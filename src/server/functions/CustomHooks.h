#pragma once

#include <string>
#include <utility>
#include <vector>

#include "server/functions/WebServersCustom.h"

namespace Orvanta {

// By which the server changes the player's money, energy and goods along with any custom message.
std::vector<std::pair<std::string, WebServersCustom::CustomHook>> builtInHooks();

}  // namespace Orvanta
