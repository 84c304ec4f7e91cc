#pragma once

#include <string>

#include "server/record/deed.h"

namespace Orvanta {

class ServerAccounts;

// What the game would say of the player if it took the server's record now.
PlayerDescription describeServersPlayer(ServerAccounts& accounts, const std::string& session);

}  // namespace Orvanta
